namespace Hexbond.Engine.Timing;

/// <summary>The only clock of the engine: it moves when a frame begins, and stands still in between.</summary>
public sealed class FrameClock
{
    /// <summary>How fast the game's time runs against real time: 0 holds the game, 1 is normal.</summary>
    public float TimeScale
    {
        get;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegative(value);
            field = value;
        }
    } = 1;

    public int TargetFrameRate { get; set; } = 60;

    /// <summary>Frames begun so far.</summary>
    public int FrameCount { get; private set; }

    /// <summary>Seconds of game time, and how many of them this frame brought.</summary>
    public double Time { get; private set; }
    public float DeltaTime { get; private set; }

    /// <summary>The same in real time, which <see cref="TimeScale"/> doesn't touch.</summary>
    public double UnscaledTime { get; private set; }
    public float UnscaledDeltaTime { get; private set; }

    internal void Advance(double seconds)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(seconds);
        FrameCount++;
        UnscaledTime += seconds;
        UnscaledDeltaTime = (float)seconds;
        Time += seconds * TimeScale;
        DeltaTime = (float)(seconds * TimeScale);
    }
}
