using System.Threading.Channels;

namespace Hexbond.LocalServer;

/// <summary>
/// Hands on what the server logs. A paused terminal holds up whoever writes to it, and a closed one or a full disk
/// throws; here neither happens, and lines are dropped instead.
/// </summary>
internal sealed class ServerLog : IAsyncDisposable
{
    private const int MaxWaiting = 1000;

    /// <summary>For the last lines, when the server stops.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    private readonly Channel<string> _lines = Channel.CreateBounded<string>(MaxWaiting);

    private readonly Action<string> _write;
    private readonly Task _writing;

    public ServerLog(Action<string> write)
    {
        _write = write;
        _writing = WriteAsync();
    }

    public void Write(string line) => _lines.Writer.TryWrite(line);

    public async ValueTask DisposeAsync()
    {
        _lines.Writer.TryComplete();
        await Task.WhenAny(_writing, Task.Delay(Patience));
    }

    /// <summary>A writer that is held up has a thread of its own, or it would take one from the frames.</summary>
    private async Task WriteAsync()
    {
        while (await _lines.Reader.WaitToReadAsync())
            await Task.Factory.StartNew(WriteWaiting, TaskCreationOptions.LongRunning);
    }

    private void WriteWaiting()
    {
        while (_lines.Reader.TryRead(out var line))
        {
            try
            {
                _write(line);
            }
            catch (Exception)
            {
                // There is nowhere else to say it.
            }
        }
    }
}
