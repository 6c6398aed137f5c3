using System.IO.Pipelines;
using System.Text;
using System.Text.Json.Nodes;

namespace Hexbond.Protocol.Link;

/// <summary>
/// One end of a link: sends each package whole, and reads packages in the order in which they arrive.
/// </summary>
/// <param name="maxBodyLength">A package that announces more ends the reading.</param>
public sealed class Transporter(Stream stream, int maxBodyLength = PackageProtocol.MaxBodyLength) : IDisposable
{
    /// <summary>What a waiting package takes beside its bytes, roughly.</summary>
    private const int PackageCost = 300;

    private readonly SemaphoreSlim _turn = new(1, 1);
    private readonly Lock _starting = new();
    private long _unsent;
    private volatile bool _closed;

    /// <summary>So much memory may wait for a peer that reads too slowly; more ends the link.</summary>
    public long MaxUnsent { get; set; } = long.MaxValue;

    /// <summary>Never waits for the peer. Any thread may send; packages leave in the order of the calls.</summary>
    public void Send(PackageType type, ReadOnlySpan<byte> body = default)
    {
        var package = PackageProtocol.Encode(type, body);
        if (Interlocked.Add(ref _unsent, package.Length + PackageCost) > MaxUnsent)
        {
            Dispose();
            return;
        }

        // Else a package could queue behind a write that has all but ended, and be lost to the close that follows.
        lock (_starting)
            _ = WriteAsync(package);
    }

    /// <summary>Sends JSON as the body. A data package holds a message and nothing else, so none is sent.</summary>
    public void SendJson(PackageType type, JsonObject body)
    {
        if (type != PackageType.PKG_DATA)
            Send(type, Encoding.UTF8.GetBytes(body.ToJsonString()));
    }

    /// <summary>Logs bytes as hexadecimal text, for whoever debugs a link.</summary>
    public static void Print(ReadOnlySpan<byte> bytes, Action<string> log) => log(Convert.ToHexString(bytes));

    private async Task WriteAsync(byte[] package)
    {
        await _turn.WaitAsync().ConfigureAwait(false);
        try
        {
            await stream.WriteAsync(package).ConfigureAwait(false);
            Interlocked.Add(ref _unsent, -package.Length - PackageCost);
        }
        catch (Exception exception) when (IsEnd(exception))
        {
            Dispose(); // which ends the reading, and so tells the owner
        }
        finally
        {
            _turn.Release();
        }
    }

    /// <summary>Hands over every package until either side closes the link, or handling one fails.</summary>
    /// <param name="turn">Awaited before each package, so that a peer who sends too much has to wait.</param>
    /// <exception cref="InvalidDataException">The peer announced a body that is too long.</exception>
    public async Task ReadAsync(Action<Package> handle, Func<ValueTask>? turn = null)
    {
        var reader = PipeReader.Create(stream); // grows with the bytes that arrive, whatever a header announces
        try
        {
            while (!_closed)
            {
                var read = await ReadAsync(reader).ConfigureAwait(false);
                var buffer = read.Buffer;
                while (!_closed && PackageProtocol.TryRead(ref buffer, maxBodyLength, out var package))
                {
                    if (turn is not null)
                        await turn().ConfigureAwait(false);
                    handle(package);
                }

                reader.AdvanceTo(buffer.Start, buffer.End);
                if (read.IsCompleted)
                    return;
            }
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

    /// <summary>A broken link reads like one that the peer has closed.</summary>
    private static async ValueTask<ReadResult> ReadAsync(PipeReader reader)
    {
        var reading = reader.ReadAsync();
        if (reading.IsCompleted) // a peer that always has more to say must not keep the thread from the others
            await Task.CompletedTask.ConfigureAwait(ConfigureAwaitOptions.ForceYielding);
        try
        {
            return await reading.ConfigureAwait(false);
        }
        catch (Exception exception) when (IsEnd(exception))
        {
            return new(default, isCanceled: false, isCompleted: true);
        }
    }

    private static bool IsEnd(Exception exception) => exception is IOException or ObjectDisposedException;
}
