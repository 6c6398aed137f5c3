using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Hexbond.Engine;
using Hexbond.Engine.Logging;
using Hexbond.Game.Dormant.Channel.Packets;
using Hexbond.Protocol.Dormant.Opcode;
using Hexbond.Simulation;

namespace Hexbond.Game.Dormant.Channel;

/// <summary>
/// What TCP and KCP channels share: the requests that wait for their response, their time-out, and the way of a
/// received packet to whoever wants it. Every request ends: answered, failed, or with null.
/// </summary>
public abstract class NetworkChannelBase : INetworkChannel, IDisposable
{
    private readonly EngineHost _host;
    private readonly Dictionary<int, SocketAsyncResult> _requestCache = [];

    protected NetworkChannelBase(string name, INetworkChannelHelper helper, EngineHost host, TimeProvider clock)
    {
        (Name, Helper, _host, Clock) = (name, helper, host, clock);
        helper.Initialize(this);
    }

    public string Name { get; }
    public abstract ServiceType ServiceType { get; }
    public Socket? Socket { get; protected set; }
    public AddressFamily AddressFamily { get; private set; }
    public IPAddress? IPAddress { get; private set; }
    public int Port { get; private set; }
    public abstract bool Connected { get; }

    /// <summary>For the owner to keep; the channel goes by what <see cref="Connect"/> is given.</summary>
    public IPEndPoint? RemoteAddress { get; set; }

    protected INetworkChannelHelper Helper { get; }
    protected TimeProvider Clock { get; }
    protected Log Log => _host.Log;

    /// <summary>Guards the whole channel. Nothing under it waits for the peer or calls the game.</summary>
    protected Lock Gate { get; } = new();

    /// <summary>The name of the messenger's channel on which the pushes with this opcode are published.</summary>
    public static string ChannelOf(ushort opcode) => opcode.ToString(CultureInfo.InvariantCulture);

    public abstract Task Connect(IPAddress ipAddress, int port, object? userData = null);

    public async Task<T?> Send<T>(Packet packet) where T : class, IRpcResponse
    {
        // Never inline: whoever completes it holds the lock, and is often a socket's thread.
        TaskCompletionSource<IRpcResponse?> response = new(TaskCreationOptions.RunContinuationsAsynchronously);
        Submit(packet, response);
        return (T?)await response.Task;
    }

    public Task Send(Packet packet) => AsTask(() => Submit(packet, response: null));

    public virtual Task SendFrameMessage(byte[] bytes) => Task.CompletedTask;

    /// <summary>The channel's share of a frame, on the main thread.</summary>
    public virtual void Update(float elapseSeconds, float realElapseSeconds)
    {
        lock (Gate)
            ProcessTimeOut();
    }

    public abstract void Close();

    public virtual void Shutdown() => Close();

    public void Dispose()
    {
        Close();
        Helper.Shutdown();
    }

    /// <summary>Throws when nothing can be sent now. Called under the lock.</summary>
    protected abstract void CheckCanSend();

    /// <summary>Takes a packet for sending. Called under the lock.</summary>
    protected abstract void Enqueue(SocketAsyncResult result, bool wantsResponse);

    protected static KeystoneException NotConnected() => new("发送消息包出错. 网络未连接..");

    protected static KeystoneException InvalidPacket() => new("Packet is invalid.");

    /// <summary>Runs work at once; what it throws is the task's failure.</summary>
    protected static Task AsTask(Action work)
    {
        try
        {
            work();
            return Task.CompletedTask;
        }
        catch (Exception exception)
        {
            return Task.FromException(exception);
        }
    }

    protected void SetTarget(IPAddress ipAddress, int port)
    {
        (IPAddress, Port) = (ipAddress, port);
        AddressFamily = ipAddress.AddressFamily switch
        {
            System.Net.Sockets.AddressFamily.InterNetwork => AddressFamily.IPv4,
            System.Net.Sockets.AddressFamily.InterNetworkV6 => AddressFamily.IPv6,
            var other => throw new KeystoneException($"Not supported address family '{other}'."),
        };
    }

    /// <summary>Files a request until its response comes. Call it under the lock.</summary>
    protected void AwaitResponse(int rpcId, SocketAsyncResult result) => _requestCache.Add(rpcId, result);

    /// <summary>Gives null to all who wait. Call it under the lock.</summary>
    protected void AbandonRequests()
    {
        foreach (var result in _requestCache.Values)
            result.CompleteTimeOut();
        _requestCache.Clear();
    }

    /// <summary>Decodes opcode and body, and completes a request or publishes a push. Any thread may call it.</summary>
    protected void ProcessPacket(IPacketHeader header, MemoryStream source)
    {
        var packet = Helper.DeserializePacket(header, source, out _);
        if (packet?.Message is IRpcResponse response)
        {
            lock (Gate)
            {
                if (_requestCache.Remove(response.RpcId, out var result))
                    result.Complete(response);
            }
        }

        if (packet?.Message is IActorMessage)
            _host.MainThread.Post(() => _host.Messenger.Publish(packet, ChannelOf(packet.Id)));
    }

    private void Submit(Packet? packet, TaskCompletionSource<IRpcResponse?>? response)
    {
        var wantsResponse = response is not null;
        lock (Gate)
        {
            CheckCanSend();
            SocketAsyncResult result = new(packet ?? throw InvalidPacket(), Clock, response);
            if (wantsResponse && packet.Message is not IRpcRequest)
                throw new InvalidCastException($"{packet.Message?.GetType().Name} is no request.");
            Enqueue(result, wantsResponse);
        }
    }

    private void ProcessTimeOut()
    {
        foreach (var (rpcId, result) in _requestCache)
        {
            if (!result.IsTimeout)
                continue;
            _requestCache.Remove(rpcId);
            result.CompleteTimeOut();
        }
    }
}
