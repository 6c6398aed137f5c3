using System.Net;
using System.Net.Sockets;
using Hexbond.Engine;
using Hexbond.Protocol.Dormant.Opcode;
using Hexbond.Simulation;

namespace Hexbond.Game.Dormant.Channel.Tcp;

/// <summary>
/// The channel over TCP. What is queued during a frame leaves together at the next update; frames are read on the
/// socket's threads. An error leaves the channel inactive until its owner closes it or connects again.
/// </summary>
public sealed class SocketNetworkChannel(string name, INetworkChannelHelper helper, EngineHost host, TimeProvider clock)
    : NetworkChannelBase(name, helper, host, clock)
{
    private readonly Queue<SocketAsyncResult> _sendQueue = [];
    private readonly HeartBeatState _heartBeat = new();

    /// <summary>There is one exactly while the channel is active.</summary>
    private SendState? _sendState;

    public override ServiceType ServiceType => ServiceType.Tcp;
    public override bool Connected => Socket is { Connected: true };

    public override async Task Connect(IPAddress ipAddress, int port, object? userData = null)
    {
        IPEndPoint target = new(ipAddress, port);
        var socket = OpenSocket(target);
        try
        {
            await socket.ConnectAsync(target).ConfigureAwait(false);
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            Fail(socket, exception);
            return;
        }

        lock (Gate)
        {
            if (Socket != socket)
                return;
            _sendState = new SendState();
            _heartBeat.Reset(resetHeartBeatElapseSeconds: true);
        }

        _ = Task.Run(() => Receive(socket));
    }

    public override void Update(float elapseSeconds, float realElapseSeconds)
    {
        var missed = 0;
        bool isHeartBeatDue;
        lock (Gate)
        {
            if (_sendState is not null)
                ProcessSend(Socket!, _sendState);
            isHeartBeatDue = _sendState is not null && _heartBeat.Advance(realElapseSeconds, out missed);
        }

        base.Update(elapseSeconds, realElapseSeconds);
        if (isHeartBeatDue && Helper.SendHeartBeat() && missed > 0)
            Helper.NetworkChannelMissHeartBeat(missed);
    }

    public override void Close() => Close(Socket);

    protected override void CheckCanSend()
    {
        if (Socket is null)
            throw NotConnected();
        if (_sendState is null)
            throw new KeystoneException("Socket is not active.");
    }

    protected override void Enqueue(SocketAsyncResult result, bool wantsResponse) => _sendQueue.Enqueue(result);

    private Socket OpenSocket(IPEndPoint target)
    {
        lock (Gate)
        {
            // Under the lock, or one of two connects at once would leave its socket open.
            Close();
            SetTarget(target.Address, target.Port);
            try
            {
                Socket = new Socket(target.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
            }
            catch (SocketException exception)
            {
                throw new KeystoneException("Initialize network channel failure.", exception);
            }

            Helper.PrepareForConnecting();
            return Socket;
        }
    }

    // Packets are numbered even while the socket is busy, so that they time out when the peer stops reading.
    private void ProcessSend(Socket socket, SendState state)
    {
        while (_sendQueue.TryDequeue(out var result))
        {
            try
            {
                if (!Helper.Serialize(result.Request, state.Stream, out var rpcId))
                    throw InvalidPacket();
                if (result.Request.Message is IRpcRequest)
                    AwaitResponse(rpcId, result);
            }
            catch (Exception exception)
            {
                Log.Failure(exception);
                result.Complete(exception);
            }
        }

        if (state.CanFlush)
            _ = Flush(socket, state);
    }

    private async Task Flush(Socket socket, SendState state)
    {
        try
        {
            await state.Flush(socket).ConfigureAwait(false);
        }
        catch (Exception exception)
        {
            Fail(socket, exception);
        }
    }

    private async Task Receive(Socket socket)
    {
        try
        {
            var buffer = new byte[ReceiveState.DefaultBufferLength];
            ReceiveState state = new();
            state.PrepareForPacketHeader(Helper.PacketHeaderLength);
            while (await socket.ReceiveAsync(buffer.AsMemory()).ConfigureAwait(false) is var count and > 0)
                ProcessReceive(state, buffer.AsSpan(0, count));
            Close(socket);
        }
        catch (Exception exception)
        {
            Fail(socket, exception);
        }
    }

    private void ProcessReceive(ReceiveState state, ReadOnlySpan<byte> bytes)
    {
        while (state.Fill(ref bytes))
        {
            if (state.PacketHeader is not { } header)
            {
                state.PrepareForPacket(Helper.DeserializePacketHeader(state.Stream, out _));
                continue;
            }

            lock (Gate)
                _heartBeat.Reset(resetHeartBeatElapseSeconds: false);
            ProcessPacket(header, state.Stream);
            state.PrepareForPacketHeader(Helper.PacketHeaderLength);
        }
    }

    // Both ways to end name their socket: the last words of an old one must not end its successor.
    private void Fail(Socket socket, Exception exception)
    {
        lock (Gate)
        {
            if (Socket != socket)
                return;
            Log.Error($"The channel '{Name}' has failed: {exception.Message}", exception);
            Deactivate();
        }
    }

    private void Close(Socket? socket)
    {
        lock (Gate)
        {
            if (socket is null || Socket != socket)
                return;
            Socket = null;
            Deactivate();
        }

        try
        {
            socket.Shutdown(SocketShutdown.Both);
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            // It never was connected, or the peer or the owner has ended it first.
        }

        socket.Dispose();
    }

    private void Deactivate()
    {
        _sendState = null;
        while (_sendQueue.TryDequeue(out var result))
            result.CompleteTimeOut();
        AbandonRequests();
    }
}
