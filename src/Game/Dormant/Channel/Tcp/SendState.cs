using System.Net.Sockets;

namespace Hexbond.Game.Dormant.Channel.Tcp;

/// <summary>
/// The outgoing bytes of one connection, in two streams: one collects frames while the other is sent.
/// </summary>
internal sealed class SendState
{
    private const int DefaultBufferLength = 65_536;

    private MemoryStream _leaving = new(DefaultBufferLength);
    private volatile bool _isSending;

    /// <summary>Where new frames are appended.</summary>
    public MemoryStream Stream { get; private set; } = new(DefaultBufferLength);

    public bool CanFlush => !_isSending && Stream.Length > 0;

    public async Task Flush(Socket socket)
    {
        _isSending = true;
        (Stream, _leaving) = (_leaving, Stream);
        var rest = _leaving.GetBuffer().AsMemory(0, (int)_leaving.Length);
        while (!rest.IsEmpty)
            rest = rest[await socket.SendAsync(rest).ConfigureAwait(false)..];
        _leaving.SetLength(0);
        _isSending = false;
    }
}
