namespace Hexbond.Engine.Tweening;

/// <summary>Several tweens on one time line: one after the other, unless told otherwise.</summary>
public sealed class Sequence : Tween
{
    private readonly List<(double Start, Tween Tween)> _parts = [];
    private double _lastStart;

    internal Sequence() : base(0, Tweening.Ease.Linear)
    {
    }

    /// <summary>Adds a tween at the end.</summary>
    public Sequence Append(Tween tween) => At(Seconds, tween);

    /// <summary>Adds a tween beside the one added last.</summary>
    public Sequence Join(Tween tween) => At(_lastStart, tween);

    /// <summary>Adds a tween at a time counted from the start of the sequence.</summary>
    public Sequence At(double start, Tween tween)
    {
        if (double.IsInfinity(tween.Length))
            throw new ArgumentException("A tween without an end can't be a part of a sequence.", nameof(tween));
        tween.IsPart = true;
        _parts.Add((start, tween));
        _lastStart = start;
        Seconds = Math.Max(Seconds, start + tween.Length);
        return this;
    }

    /// <summary>Adds a pause at the end.</summary>
    public Sequence Interval(double seconds)
    {
        Seconds += seconds;
        return this;
    }

    /// <summary>Adds a call at the end.</summary>
    public Sequence Call(Action action) => CallAt(Seconds, action);

    public Sequence CallAt(double start, Action action) => At(start, new ValueTween(0, () => _ => action()));

    public override void Kill(bool complete = false)
    {
        base.Kill(complete);
        foreach ((_, var tween) in _parts)
            tween.Kill();
    }

    private protected override void Apply(double progress)
    {
        foreach (var (start, tween) in _parts)
        {
            if (!IsRunning)
                return;
            tween.MoveTo(progress * Seconds - start);
        }
    }

    private protected override void Rewind()
    {
        foreach ((_, var tween) in _parts)
            tween.Restart();
    }
}
