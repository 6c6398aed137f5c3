using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Hexbond.Protocol;
using Hexbond.Protocol.Link;

namespace Hexbond.Game.Tests.RandomPlay;

/// <summary>
/// Stands between one client and its server, and passes everything on until it is told to mislead the client or to
/// fall silent. What becomes of an answer depends on a seed and its route alone, so that a run can be repeated.
/// </summary>
internal sealed class UnreliableServer : IDisposable
{
    private static readonly string[] WebNonsense =
        ["<html>502</html>", "", "null", """{"code":0}""", """{"code":0,"data":{}}""", """{"code":7,"msg":""}"""];

    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly ServerSettings _server;
    private Transporter? _client;
    private TaskCompletionSource? _silence;
    private int? _seed;

    public UnreliableServer(ServerSettings server)
    {
        _server = server;
        _listener.Start();
        _ = Task.Run(AcceptAsync); // on the pool: an engine that lives on this thread would hold it up
    }

    /// <summary>Half of the answers of a route are true, whatever the seed.</summary>
    private enum RoomNonsense { Refused, Reconnected, Unreadable, Lost, Repeated, None = 10 }

    public ServerSettings Settings => _server with { RoomPort = ((IPEndPoint)_listener.LocalEndpoint).Port };

    public bool IsSilent => _silence is not null;

    public bool IsHonest => !IsSilent && _seed is null;

    /// <summary>The way to the web API, for one client.</summary>
    public HttpMessageHandler ConnectWeb() => new Web(this);

    /// <summary>Answers with nonsense.</summary>
    public void Mislead(int seed) => _seed = seed;

    /// <summary>Answers nothing.</summary>
    public void FallSilent() => _silence = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>Tells the truth again. A silence ends with its link, as a client gives one up that is silent.</summary>
    public void Recover()
    {
        if (IsSilent)
            _client?.Dispose();
        _silence?.SetResult();
        (_silence, _seed) = (null, null);
    }

    public void Dispose()
    {
        _listener.Dispose();
        _client?.Dispose();
    }

    /// <returns>A number below this one; the number itself for the truth.</returns>
    private int Choose(string route, int choices) => _seed is { } seed
        ? new Random(route.Aggregate(seed, (hash, letter) => 31 * hash + letter)).Next(choices)
        : choices;

    private async Task AcceptAsync()
    {
        while (true)
        {
            var accepted = await _listener.AcceptSocketAsync();
            Socket connected = new(SocketType.Stream, ProtocolType.Tcp);
            await connected.ConnectAsync(_server.RoomHost, _server.RoomPort);
            _client = Open(accepted);
            new Relay(this, _client, Open(connected)).Start();
        }

        static Transporter Open(Socket socket)
        {
            socket.NoDelay = true;
            return new(new NetworkStream(socket, ownsSocket: true));
        }
    }

    private sealed class Web(UnreliableServer owner) : DelegatingHandler(new SocketsHttpHandler { UseProxy = false })
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
        {
            if (owner._silence is { } silence)
            {
                await silence.Task.WaitAsync(stop);
                throw new HttpRequestException("The server is silent.");
            }

            var choice = owner.Choose(request.RequestUri!.AbsolutePath, 2 * WebNonsense.Length);
            return choice < WebNonsense.Length
                ? new HttpResponseMessage { Content = new StringContent(WebNonsense[choice]) }
                : await base.SendAsync(request, stop);
        }
    }

    /// <summary>One link. Its requests tell to which route an answer belongs.</summary>
    private sealed class Relay(UnreliableServer owner, Transporter client, Transporter server)
    {
        private readonly ConcurrentDictionary<uint, string> _requests = [];
        private MessageProtocol _messages = new();
        private byte[]? _lastPush;

        public void Start()
        {
            _ = ForwardAsync(client, Request, server);
            _ = ForwardAsync(server, Answer, client);
        }

        private static async Task ForwardAsync(Transporter from, Action<Package> handle, Transporter to)
        {
            await from.ReadAsync(handle);
            to.Dispose();
        }

        private void Request(Package package)
        {
            if (package.Type == PackageType.PKG_DATA && _messages.TryDecode(package.Body, out var request))
                _requests[request.Id] = request.Route;
            server.Send(package.Type, package.Body);
        }

        private void Answer(Package package)
        {
            if (package.Type == PackageType.PKG_HANDSHAKE)
                _messages = new(HandshakeReply.Parse(package.Body)!.Sys!.Dict);
            if (package.Type != PackageType.PKG_DATA || !_messages.TryDecode(package.Body, out var message))
                client.Send(package.Type, package.Body);
            else if (!owner.IsSilent)
                Answer(message, package.Body);
        }

        private void Answer(Message message, byte[] truth)
        {
            var isPush = message.Type == MessageType.MSG_PUSH;
            var route = isPush ? message.Route : _requests[message.Id];
            var nonsense = (RoomNonsense)owner.Choose(route, (int)RoomNonsense.None);

            // The driver waits for frame numbers, and a match with a lost frame is another match.
            if (route == RoomRoutes.FrameInfo || route == RoomRoutes.OnFrameMsg && nonsense != RoomNonsense.Unreadable)
                nonsense = RoomNonsense.None;
            byte[]? invented = nonsense switch
            {
                RoomNonsense.Refused => [0x0A, 0x02, 0x08, 0x01], // an error with a code and without a message
                RoomNonsense.Reconnected => [0x10, 0x01], // a match that still runs
                RoomNonsense.Unreadable => [0x80],
                _ => null,
            };
            if (invented is not null)
                client.Send(PackageType.PKG_DATA, _messages.Encode(message with { Data = invented }));
            else if (nonsense != RoomNonsense.Lost)
                client.Send(PackageType.PKG_DATA, truth);
            if (nonsense == RoomNonsense.Repeated)
                client.Send(PackageType.PKG_DATA, _lastPush ?? truth);
            if (isPush && route != RoomRoutes.OnFrameMsg)
                _lastPush = truth;
        }
    }
}
