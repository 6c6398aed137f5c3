using Hexbond.Simulation;

namespace Hexbond.Game.Dormant.Channel.Udp;

/// <summary>Sends the first <paramref name="length"/> bytes as a datagram of the block's user.</summary>
public delegate int KcpOutputCallback(byte[] buffer, int length, KcpHandle kcp, object? user);

public delegate void KcpLogCallback(string text, KcpHandle kcp, object? user);

/// <summary>A control block as <see cref="Kcp"/> hands it out. Once released, it counts as zero.</summary>
public sealed class KcpHandle
{
    internal KcpControlBlock? Block { get; set; }
}

/// <summary>
/// KCP as plain functions over handles, which check their arguments. The two callbacks serve the whole process; they
/// tell blocks apart by the user value that each was created with.
/// </summary>
public static class Kcp
{
    public const int OneM = 1024 * 1024;
    public const int InnerMaxWaitSize = OneM;
    public const int OuterMaxWaitSize = OneM;

    public static KcpOutputCallback? KcpOutput { get; private set; }
    public static KcpLogCallback? KcpLog { get; private set; }

    public static void KcpSetoutput(KcpOutputCallback output) => KcpOutput = output;

    public static void KcpSetLog(KcpLogCallback log) => KcpLog = log;

    public static KcpHandle KcpCreate(uint conv, object? user)
    {
        KcpHandle kcp = new();
        kcp.Block = new KcpControlBlock(conv, (buffer, length) => KcpOutput?.Invoke(buffer, length, kcp, user))
        {
            Log = text => KcpLog?.Invoke(text, kcp, user),
        };
        return kcp;
    }

    public static void KcpRelease(KcpHandle? kcp)
    {
        BlockOf(kcp);
        kcp!.Block = null;
    }

    public static int KcpInput(KcpHandle? kcp, byte[] buffer, int offset, int length) =>
        BlockOf(kcp).Input(Fits(buffer, offset, length)
            ? buffer.AsSpan(offset, length)
            : throw new KeystoneException($"kcp error, KcpInput {buffer.Length} {offset} {length}"));

    public static int KcpSend(KcpHandle? kcp, byte[] buffer, int offset, int length) =>
        BlockOf(kcp).Send(Fits(buffer, offset, length)
            ? buffer.AsSpan(offset, length)
            : throw new KeystoneException($"kcp error, KcpSend {buffer.Length} {offset} {length}"));

    public static int KcpRecv(KcpHandle? kcp, byte[] buffer, int index, int length) =>
        BlockOf(kcp).Receive(Fits(buffer, index, length)
            ? buffer.AsSpan(index, length)
            : throw new KeystoneException($"kcp error, KcpRecv error: {index} {length}"));

    public static int KcpPeeksize(KcpHandle? kcp) => BlockOf(kcp).PeekSize();

    public static void KcpUpdate(KcpHandle? kcp, uint current) => BlockOf(kcp).Update(current);

    public static uint KcpCheck(KcpHandle? kcp, uint current) => BlockOf(kcp).Check(current);

    public static void KcpFlush(KcpHandle? kcp) => BlockOf(kcp).Flush();

    public static int KcpWaitsnd(KcpHandle? kcp) => BlockOf(kcp).WaitingCount;

    /// <param name="nc">Not 0 turns congestion control off.</param>
    public static int KcpNodelay(KcpHandle? kcp, int nodelay, int interval, int resend, int nc)
    {
        BlockOf(kcp).SetNoDelay(nodelay != 0, interval, resend, controlsCongestion: nc == 0);
        return 0;
    }

    public static int KcpWndsize(KcpHandle? kcp, int sndwnd, int rcvwnd)
    {
        BlockOf(kcp).SetWindows(sndwnd, rcvwnd);
        return 0;
    }

    public static int KcpSetmtu(KcpHandle? kcp, int mtu) => BlockOf(kcp).SetMtu(mtu);

    public static void KcpSetminrto(KcpHandle? kcp, int minrto) => BlockOf(kcp).MinTimeout = minrto;

    public static uint KcpGetconv(KcpHandle? kcp) => BlockOf(kcp).Conversation;

    private static KcpControlBlock BlockOf(KcpHandle? kcp) =>
        kcp?.Block ?? throw new KeystoneException("kcp error, kcp point is zero");

    private static bool Fits(byte[] buffer, int offset, int length) => (long)offset + length <= buffer.Length;
}
