using System.Collections.Concurrent;
using Hexbond.Engine.Logging;

namespace Hexbond.Engine.Timing;

/// <summary>
/// The thread that made the engine. What other threads post runs here at the start of the next frame, and so
/// does whatever was awaited here: game code never leaves this thread, and an await that isn't over needs a frame.
/// </summary>
public sealed class MainThread : IDisposable
{
    private readonly ConcurrentQueue<Action> _posted = [];
    private readonly Log _log;
    private readonly PostingContext _context;
    private readonly SynchronizationContext? _outer = SynchronizationContext.Current;

    internal MainThread(Log log)
    {
        _log = log;
        _context = new PostingContext(this);
        SynchronizationContext.SetSynchronizationContext(_context);
    }

    /// <summary>The log of the engine whose work this thread is doing, for code that can't be handed one.</summary>
    public static Log? CurrentLog => (SynchronizationContext.Current as PostingContext)?.Log;

    /// <summary>May be called from any thread.</summary>
    public void Post(Action work) => _posted.Enqueue(work);

    /// <summary>Lets a task run on its own; should it fail, the log tells.</summary>
    public async void Forget(Task task)
    {
        try
        {
            await task;
        }
        catch (Exception exception)
        {
            _log.Failure(exception);
        }
    }

    /// <summary>
    /// Runs work that belongs to this engine on a thread where several live: what it awaits comes back to this one.
    /// </summary>
    public void Run(Action work)
    {
        var outer = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(_context);
        try
        {
            work();
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(outer);
        }
    }

    public void Dispose()
    {
        if (SynchronizationContext.Current == _context)
            SynchronizationContext.SetSynchronizationContext(_outer);
    }

    /// <summary>Runs what has been posted. Every frame does so at its start.</summary>
    public void RunPosted()
    {
        // Only what is there now: work that posts itself again has to wait for the next frame.
        for (var left = _posted.Count; left > 0 && _posted.TryDequeue(out var work); left--)
            _log.Guard(work);
    }

    private sealed class PostingContext(MainThread mainThread) : SynchronizationContext
    {
        public Log Log => mainThread._log;

        public override void Post(SendOrPostCallback callback, object? state) =>
            mainThread.Post(() => callback(state));

        public override SynchronizationContext CreateCopy() => this;
    }
}
