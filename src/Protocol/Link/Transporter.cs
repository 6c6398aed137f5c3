using System.IO.Pipelines;

namespace Hexbond.Protocol.Link;

/// <summary>
/// One end of a link: sends each package whole, and reads packages in the order in which they arrive.
/// </summary>
public sealed class Transporter(Stream stream, int maxBodyLength = PackageProtocol.MaxBodyLength) : IDisposable
{
    private readonly SemaphoreSlim _turn = new(1, 1);
    private volatile bool _closed;

    /// <summary>Never waits for the peer. Any thread may send; packages leave in the order of the calls.</summary>
    public void Send(PackageType type, ReadOnlySpan<byte> body = default) =>
        _ = WriteAsync(PackageProtocol.Encode(type, body));

    private async Task WriteAsync(byte[] package)
    {
        await _turn.WaitAsync().ConfigureAwait(false);
        try
        {
            await stream.WriteAsync(package).ConfigureAwait(false);
        }
        catch (Exception error) when (IsEnd(error))
        {
            Dispose(); // which ends the reading, and so tells the owner
        }
        finally
        {
            _turn.Release();
        }
    }

    /// <summary>Hands over every package until either side closes the link.</summary>
    /// <exception cref="InvalidDataException">The peer announced a body that is too long.</exception>
    public async Task ReadAsync(Action<Package> handle)
    {
        var reader = PipeReader.Create(stream); // grows with the bytes that arrive, whatever a header announces
        try
        {
            while (!_closed)
            {
                var read = await reader.ReadAsync().ConfigureAwait(false);
                var buffer = read.Buffer;
                while (!_closed && PackageProtocol.TryRead(ref buffer, maxBodyLength, out var package))
                    handle(package);
                reader.AdvanceTo(buffer.Start, buffer.End);
                if (read.IsCompleted)
                    return;
            }
        }
        catch (Exception error) when (IsEnd(error))
        {
        }
        finally
        {
            Dispose();
            await reader.CompleteAsync().ConfigureAwait(false);
        }
    }

    public void Dispose()
    {
        _closed = true;
        stream.Dispose();
    }

    private static bool IsEnd(Exception error) => error is IOException or ObjectDisposedException;
}
