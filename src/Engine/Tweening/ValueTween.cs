namespace Hexbond.Engine.Tweening;

/// <summary>A tween of one value.</summary>
/// <param name="begin">Called when the change begins, after any delay; gives what applies a share of the way.</param>
internal sealed class ValueTween(double seconds, Func<Action<double>> begin) : Tween(seconds, Tweening.Ease.SineOut)
{
    private Action<double>? _apply;

    private protected override void Apply(double share)
    {
        _apply ??= begin();
        _apply(share);
    }
}
