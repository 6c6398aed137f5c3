using System.Net.Sockets;

namespace Hexbond.LocalServer.Rooms;

/// <summary>A socket's stream that writes as badly as the test wants.</summary>
internal sealed class FaultyStream(Socket socket, ServerFaults faults) : NetworkStream(socket, ownsSocket: true)
{
    private static readonly TimeSpan JoinTime = TimeSpan.FromMilliseconds(20);

    private readonly List<byte> _joined = [];

    public override async ValueTask WriteAsync(
        ReadOnlyMemory<byte> buffer, CancellationToken cancellationToken = default)
    {
        await faults.Stall;
        if (faults.IsSilent)
            return;
        switch (faults.WriteStyle)
        {
            case WriteStyle.Whole:
                await base.WriteAsync(buffer, cancellationToken);
                break;
            case WriteStyle.SingleBytes:
                for (var i = 0; i < buffer.Length; i++)
                    await base.WriteAsync(buffer.Slice(i, 1), cancellationToken);
                break;
            case WriteStyle.Joined:
                Join(buffer.Span);
                break;
            case WriteStyle.Damaged:
                await base.WriteAsync((byte[])[.. buffer.Span[..^1], 0x80], cancellationToken);
                break;
        }
    }

    private void Join(ReadOnlySpan<byte> bytes)
    {
        lock (_joined)
        {
            if (_joined.Count == 0)
                _ = WriteJoinedAsync();
            _joined.AddRange(bytes);
        }
    }

    private async Task WriteJoinedAsync()
    {
        await Task.Delay(JoinTime);
        byte[] bytes;
        lock (_joined)
        {
            bytes = [.. _joined];
            _joined.Clear();
        }

        await base.WriteAsync(bytes);
    }
}
