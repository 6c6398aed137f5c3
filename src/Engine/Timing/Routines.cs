using Hexbond.Engine.Logging;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Timing;

/// <summary>Runs the coroutines.</summary>
public sealed class Routines
{
    private readonly List<Routine> _running = [];
    private readonly FrameClock _clock;
    private readonly Log _log;

    internal Routines(FrameClock clock, Log log)
    {
        _clock = clock;
        _log = log;
    }

    /// <summary>How many routines were running at the end of the last frame, or have begun since.</summary>
    public int Count => _running.Count;

    /// <summary>
    /// Runs the first part at once and the rest in later frames, for as long as the owner, if any, exists.
    /// </summary>
    public Routine Start(IEnumerable<Wait> steps, SceneObject? owner = null)
    {
        Routine routine = new(steps, owner, _clock, _log);
        routine.Step();
        if (routine.IsRunning)
            _running.Add(routine);
        return routine;
    }

    /// <summary>A pause that can be awaited, in seconds of real time.</summary>
    public Task Delay(double realSeconds) => Start([Wait.RealSeconds(realSeconds)]).Completion;

    /// <summary>Is over in the next frame, when all components have been updated.</summary>
    public Task NextFrame() => Start([Wait.Frame]).Completion;

    internal void Update() => Resume(atFrameEnd: false);

    internal void EndFrame() => Resume(atFrameEnd: true);

    private void Resume(bool atFrameEnd)
    {
        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            if (_running[i].WaitsForFrameEnd == atFrameEnd)
                _running[i].Resume();
        }

        _running.RemoveAll(routine => !routine.IsRunning);
    }
}
