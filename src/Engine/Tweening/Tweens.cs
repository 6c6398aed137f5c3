using System.Numerics;
using Hexbond.Engine.Logging;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Timing;
using Hexbond.Engine.UI;

namespace Hexbond.Engine.Tweening;

/// <summary>
/// Starts tweens and moves them on, frame by frame. Those of a transform or a group end with its object.
/// </summary>
public sealed class Tweens
{
    private readonly List<(Tween Tween, int Born)> _running = [];
    private readonly FrameClock _clock;
    private readonly Log _log;

    internal Tweens(FrameClock clock, Log log)
    {
        _clock = clock;
        _log = log;
    }

    /// <summary>How many tweens were running at the end of the last frame, or have begun since.</summary>
    public int Count => _running.Count;

    public Tween Float(float from, float to, double seconds, Action<float> apply) =>
        Start(seconds, () => progress => apply(float.Lerp(from, to, (float)progress)));

    public Tween Int(int from, int to, double seconds, Action<int> apply) =>
        Start(seconds, () => progress => apply((int)Math.Round(double.Lerp(from, to, progress))));

    public Tween Move(Transform transform, Vector3 to, double seconds) =>
        Vector(transform, () => transform.Position, value => transform.Position = value, to, seconds);

    public Tween MoveLocal(Transform transform, Vector3 to, double seconds) =>
        Vector(transform, () => transform.LocalPosition, value => transform.LocalPosition = value, to, seconds);

    public Tween Scale(Transform transform, Vector3 to, double seconds) =>
        Vector(transform, () => transform.LocalScale, value => transform.LocalScale = value, to, seconds);

    public Tween Fade(CanvasGroup group, float to, double seconds) =>
        Start(seconds, () =>
        {
            var from = group.Alpha;
            return progress => group.Alpha = float.Lerp(from, to, (float)progress);
        }).OwnedBy(group.Owner);

    /// <summary>Swings the scale out by an amount and back, smaller each time.</summary>
    /// <param name="vibrations">How many times it turns.</param>
    /// <param name="elasticity">How far it swings to the other side: 0 not at all, 1 as far as out.</param>
    public Tween PunchScale(
        Transform transform, Vector3 amount, double seconds, int vibrations = 10, float elasticity = 1) =>
        Start(seconds, () =>
        {
            var rest = transform.LocalScale;
            return progress =>
            {
                var swing = progress >= 1 ? 0 : Math.Sin(progress * vibrations * Math.PI) * (1 - progress);
                transform.LocalScale = rest + amount * (float)(swing < 0 ? swing * elasticity : swing);
            };
        }).Ease(Ease.Linear).OwnedBy(transform.Owner);

    public Sequence Sequence()
    {
        Sequence sequence = new();
        _running.Add((sequence, _clock.FrameCount));
        return sequence;
    }

    /// <summary>Kills every tween that carries this id.</summary>
    public void Kill(object id, bool complete = false)
    {
        foreach ((var tween, _) in _running.ToArray())
        {
            if (id.Equals(tween.Id))
                tween.Kill(complete);
        }
    }

    internal void Update()
    {
        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            var (tween, born) = _running[i];
            if (!tween.IsPart && born != _clock.FrameCount)
                Advance(tween);
        }

        _running.RemoveAll(entry => entry.Tween.IsPart || !entry.Tween.IsRunning);
    }

    private void Advance(Tween tween)
    {
        try
        {
            tween.Advance(tween.IsInRealTime ? _clock.UnscaledDeltaTime : _clock.DeltaTime);
        }
        catch (Exception exception)
        {
            _log.Failure(exception);
            tween.Kill();
        }
        // One that ended with its owner still owes its end to whoever awaits it.
        if (!tween.IsRunning)
            tween.Kill();
    }

    private Tween Vector(Transform transform, Func<Vector3> read, Action<Vector3> write, Vector3 to, double seconds) =>
        Start(seconds, () =>
        {
            var from = read();
            return progress => write(Vector3.Lerp(from, to, (float)progress));
        }).OwnedBy(transform.Owner);

    private ValueTween Start(double seconds, Func<Action<double>> begin)
    {
        ValueTween tween = new(seconds, begin);
        _running.Add((tween, _clock.FrameCount));
        return tween;
    }
}
