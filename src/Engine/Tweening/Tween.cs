using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Tweening;

/// <summary>A change over time. It begins with the next frame; until then its settings can be chained.</summary>
public abstract class Tween
{
    // Sums of frame times miss round numbers by a hair, which must not cost a whole frame.
    private const double Tolerance = 1e-9;

    private readonly TaskCompletionSource<bool> _end = new();
    private Func<double, double> _ease;
    private Action? _onUpdate;
    private Action? _onComplete;
    private SceneObject? _owner;
    private double _delay;
    private double _time;
    private int _runs = 1;
    private int _runsDone;
    private bool _isCompleting;
    private bool _isKilled;

    private protected Tween(double seconds, Func<double, double> ease)
    {
        Seconds = seconds;
        _ease = ease;
    }

    public bool IsRunning => !_isKilled && _runsDone != _runs && _owner is not { IsDestroyed: true };

    /// <summary>Over when the tween is: true when it came to its end, false when it was killed before.</summary>
    public Task<bool> End => _end.Task;

    /// <summary>What <see cref="Tweens.Kill"/> finds this tween by.</summary>
    public object? Id { get; private set; }

    /// <summary>How long one run takes.</summary>
    internal double Seconds { get; private protected set; }

    internal double Length => _runs < 0 ? double.PositiveInfinity : _delay + Seconds * _runs;
    internal bool IsInRealTime { get; private set; }

    /// <summary>True when a sequence moves this tween.</summary>
    internal bool IsPart { get; set; }

    public Tween Delay(double seconds) => Set(ref _delay, seconds);

    public Tween Ease(Func<double, double> ease) => Set(ref _ease, ease);

    public Tween OnUpdate(Action action) => Set(ref _onUpdate, _onUpdate + action);

    public Tween OnComplete(Action action) => Set(ref _onComplete, _onComplete + action);

    /// <summary>Kills the tween when this object is destroyed.</summary>
    public Tween OwnedBy(SceneObject owner) => Set(ref _owner, owner);

    /// <summary>Runs several times, or until it is killed when no number is given.</summary>
    public Tween Loop(int times = -1) => Set(ref _runs, times);

    public Tween WithId(object id)
    {
        Id = id;
        return this;
    }

    /// <summary>Goes on while the game's time stands still.</summary>
    public Tween InRealTime()
    {
        IsInRealTime = true;
        return this;
    }

    /// <summary>Ends the tween where it is or, when asked to complete, at its end and with its callbacks.</summary>
    public virtual void Kill(bool complete = false)
    {
        // Whoever asks again from a callback of the end that is under way gets that end.
        if (_isCompleting)
            return;
        if (complete && IsRunning)
        {
            _isCompleting = true;
            _runs = _runsDone + 1;
            MoveTo(double.PositiveInfinity);
        }

        _isKilled = true;
        _end.TrySetResult(false);
    }

    internal void Advance(double seconds)
    {
        _time += seconds;
        MoveTo(_time);
    }

    /// <summary>Plays on to a time, counted from the start of the tween's delay.</summary>
    internal void MoveTo(double time)
    {
        while (IsRunning && time - _delay - _runsDone * Seconds is >= -Tolerance and double reached)
        {
            var isRunOver = reached >= Seconds - Tolerance;
            Apply(isRunOver ? 1 : _ease(Math.Max(0, reached) / Seconds));
            _onUpdate?.Invoke();
            if (!isRunOver || !IsRunning)
                return;
            if (++_runsDone == _runs)
            {
                _onComplete?.Invoke();
                _end.TrySetResult(true);
                return;
            }

            Rewind();
            // Without a length, an endless tween would never leave this frame.
            if (Seconds <= 0)
                return;
        }
    }

    /// <summary>Makes the tween ready to run once more as a part of something that repeats.</summary>
    internal void Restart()
    {
        _runsDone = 0;
        Rewind();
    }

    /// <summary>Applies the state at a progress from 0 to 1.</summary>
    private protected abstract void Apply(double progress);

    private protected virtual void Rewind() { }

    private Tween Set<T>(ref T field, T value)
    {
        field = value;
        return this;
    }
}

/// <summary>A tween of one value.</summary>
/// <param name="begin">
/// Called when the change begins, after any delay; gives what applies a progress from 0 to 1.
/// </param>
internal sealed class ValueTween(double seconds, Func<Action<double>> begin) : Tween(seconds, Tweening.Ease.SineOut)
{
    private Action<double>? _apply;

    private protected override void Apply(double progress)
    {
        _apply ??= begin();
        _apply(progress);
    }
}
