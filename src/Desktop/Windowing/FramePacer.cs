using Hexbond.Desktop.Graphics;
using Raylib_cs;

namespace Hexbond.Desktop.Windowing;

/// <summary>Spaces the frames evenly, for the eye as well as in time.</summary>
public sealed class FramePacer
{
    private const int FramesPerMonitorCheck = 60;

    private int _frameRate;
    private int _frames;
    private double _interval;
    private double _due;

    /// <summary>
    /// The seconds between two frames: of all rates that the monitor shows evenly, the least that isn't below the
    /// wanted one. Of 60 frames at 75 Hz, every fourth would stay for twice as long as the others.
    /// </summary>
    /// <param name="frameRate">The wanted frames a second.</param>
    /// <param name="refreshRate">The monitor's, in Hz; 0 if unknown.</param>
    public static double IntervalFor(int frameRate, int refreshRate) => (refreshRate / frameRate) switch
    {
        0 => 1.0 / frameRate,
        // Here vertical sync sets the pace, so this clock must be the faster one. It serves where there is no sync.
        1 => 1.0 / (refreshRate + 1),
        var refreshes => (double)refreshes / refreshRate,
    };

    /// <summary>
    /// To be called when a frame is drawn, just before it is shown: so it comes in time, however long drawing took.
    /// </summary>
    /// <param name="frameRate">The wanted frames a second. 0 asks for as many as possible.</param>
    public void Wait(int frameRate)
    {
        // The window may have moved to another monitor.
        if (frameRate != _frameRate || _frames++ % FramesPerMonitorCheck == 0)
            SetFrameRate(frameRate);
        if (frameRate == 0)
            return;
        // A late frame is made up for, but a long halt isn't.
        var now = Raylib.GetTime();
        _due = Math.Max(_due + _interval, now - _interval);
        GpuQueue.Flush(); // what is drawn in software gets ready meanwhile
        Raylib.WaitTime(_due - now);
    }

    /// <summary>Vertical sync stops tearing, and holds frames back.</summary>
    private void SetFrameRate(int frameRate)
    {
        _frameRate = frameRate;
        if (frameRate == 0)
        {
            Raylib.ClearWindowState(ConfigFlags.VSyncHint);
            return;
        }

        Raylib.SetWindowState(ConfigFlags.VSyncHint);
        _interval = IntervalFor(frameRate, FindRefreshRate());
    }

    /// <summary>
    /// Without a monitor the library would warn each time, and it crashes over the rate of one that has just gone.
    /// </summary>
    private static int FindRefreshRate()
    {
        if (Raylib.GetMonitorCount() == 0)
            return 0;
        var monitor = Raylib.GetCurrentMonitor();
        return Raylib.GetMonitorWidth(monitor) > 0 ? Raylib.GetMonitorRefreshRate(monitor) : 0;
    }
}
