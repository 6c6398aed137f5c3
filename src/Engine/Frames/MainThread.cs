using System.Collections.Concurrent;
using Hexbond.Engine.Logging;

namespace Hexbond.Engine.Frames;

/// <summary>
/// Where other threads hand their work over: it runs at the start of the next frame. Whatever awaits
/// something inside a frame goes on here too, so game code never leaves the main thread.
/// </summary>
public sealed class MainThread
{
    private readonly ConcurrentQueue<Action> _posted = [];
    private readonly Log _log;
    private readonly PostingContext _context;

    internal MainThread(Log log)
    {
        _log = log;
        _context = new PostingContext(this);
    }

    /// <summary>May be called from any thread.</summary>
    public void Post(Action work) => _posted.Enqueue(work);

    /// <summary>Lets a task run on its own; should it fail, the log tells.</summary>
    public async void Forget(Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
            // Ended on purpose, for example with the object that it worked for.
        }
        catch (Exception exception)
        {
            _log.Error(exception.Message, exception);
        }
    }

    internal void RunPosted()
    {
        // Only what is there now: work that posts itself again has to wait for the next frame.
        for (int left = _posted.Count; left > 0 && _posted.TryDequeue(out Action? work); left--)
            _log.Guard(work);
    }

    /// <summary>Runs one frame's work so that whatever it awaits goes on in this main thread.</summary>
    internal void Run(Action frame)
    {
        SynchronizationContext? outer = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(_context);
        try
        {
            frame();
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(outer);
        }
    }

    private sealed class PostingContext(MainThread mainThread) : SynchronizationContext
    {
        public override void Post(SendOrPostCallback callback, object? state) =>
            mainThread.Post(() => callback(state));

        public override SynchronizationContext CreateCopy() => this;
    }
}
