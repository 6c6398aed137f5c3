namespace Hexbond.Engine.Timing;

/// <summary>
/// What a routine waits for before it goes on. No wait is over in the frame that began it, but <see
/// cref="FrameEnd"/>.
/// </summary>
public sealed class Wait
{
    // Sums of frame times miss round numbers by a hair, which must not cost a whole frame.
    private const double Tolerance = 1e-9;

    private readonly Func<FrameClock, Func<bool>> _begin;

    private Wait(Func<FrameClock, Func<bool>> begin) => _begin = begin;

    public static Wait Frame { get; } = new(_ => () => true);

    /// <summary>Until everything of this frame has moved and is laid out.</summary>
    public static Wait FrameEnd { get; } = new(_ => () => true);

    /// <summary>Seconds of game time, which <see cref="FrameClock.TimeScale"/> can hold.</summary>
    public static Wait Seconds(double seconds) => new(clock =>
    {
        var end = clock.Time + seconds - Tolerance;
        return () => clock.Time >= end;
    });

    public static Wait RealSeconds(double seconds) => new(clock =>
    {
        var end = clock.UnscaledTime + seconds - Tolerance;
        return () => clock.UnscaledTime >= end;
    });

    public static Wait Until(Func<bool> condition) => new(_ => condition);

    /// <summary>Until a task is over, well or not.</summary>
    public static Wait For(Task task) => new(_ => () => task.IsCompleted);

    internal Func<bool> Begin(FrameClock clock) => _begin(clock);
}
