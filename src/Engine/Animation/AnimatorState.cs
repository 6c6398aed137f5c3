using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Engine.Animation;

/// <summary>
/// One movement of a <see cref="TweenAnimator"/>: <c>&lt;AnimatorState When="enter" Scale="0 1.1 1"/&gt;</c>. The
/// keyframes of a track are spread evenly over its seconds; a single one is reached from the present value.
/// </summary>
public sealed class AnimatorState : Component
{
    /// <summary>The trigger ("enter") or the parameter's value ("End=true", "Layer=2") that starts it.</summary>
    public string When { get; set; } = "";

    /// <summary>What moves; the animator's own object when there is none.</summary>
    public SceneObject? Target { get; set; }

    public float Seconds { get; set; } = 0.3f;

    /// <summary>The animation event: a public method of a component beside the animator, called at the end.</summary>
    public string EndEvent { get; set; } = "";

    /// <summary>The anchored position.</summary>
    public float[] X { get; set; } = [];

    /// <inheritdoc cref="X"/>
    public float[] Y { get; set; } = [];

    public float[] Scale { get; set; } = [];

    public float[] Alpha { get; set; } = [];

    /// <summary>The fill amount of the target's image.</summary>
    public float[] Fill { get; set; } = [];

    /// <returns>What poses the target at a progress from 0 to 1.</returns>
    internal Action<float> Begin(SceneObject target)
    {
        Action<float> apply = _ => { };
        var (rect, image) = (target.Get<RectTransform>()!, target.Get<Image>()!);
        var group = Alpha.Length > 0 ? target.GetOrAddComponent<CanvasGroup>() : null;
        Track(X, () => rect.AnchoredPosition.X, x => rect.AnchoredPosition = rect.AnchoredPosition with { X = x });
        Track(Y, () => rect.AnchoredPosition.Y, y => rect.AnchoredPosition = rect.AnchoredPosition with { Y = y });
        Track(Scale, () => target.Transform.LocalScale.X, size => target.Transform.LocalScale = new(size, size, 1));
        Track(Alpha, () => group!.Alpha, alpha => group!.Alpha = alpha);
        Track(Fill, () => image.FillAmount, amount => image.FillAmount = amount);
        return apply;

        void Track(float[] keys, Func<float> read, Action<float> write)
        {
            if (keys.Length == 0)
                return;
            var curve = CurveThrough(keys is [var only] ? [read(), only] : keys);
            apply += progress => write(curve.Evaluate(progress));
        }
    }

    /// <summary>
    /// Catmull-Rom tangents, and none at the ends or where the value turns or rests: nothing overshoots.
    /// </summary>
    private static Curve CurveThrough(float[] values)
    {
        var last = values.Length - 1;
        return new Curve(values.Select((value, i) =>
        {
            var goesOn = i > 0 && i < last && (value - values[i - 1]) * (values[i + 1] - value) > 0;
            var slope = goesOn ? (values[i + 1] - values[i - 1]) * last / 2 : 0;
            return new CurveKey((float)i / last, value, slope, slope);
        }));
    }
}
