using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Hexbond.LocalServer.Web;

/// <summary>
/// Counts connections as they are accepted. The web server only handles them later, and a flood would have opened many
/// more by then.
/// </summary>
internal sealed class LimitedTransport(IConnectionListenerFactory sockets) : IConnectionListenerFactory
{
    private readonly OpenConnections<ConnectionContext> _open = new(_ => true, connection => connection.Abort());

    public async ValueTask<IConnectionListener> BindAsync(EndPoint endpoint, CancellationToken cancellationToken) =>
        new Listener(await sockets.BindAsync(endpoint, cancellationToken), _open);

    /// <summary>Serves the connection, which counts until then.</summary>
    public async Task ServeAsync(ConnectionContext connection, Func<Task> serve)
    {
        try
        {
            await serve();
        }
        finally
        {
            _open.Remove(connection);
        }
    }

    private sealed class Listener(IConnectionListener sockets, OpenConnections<ConnectionContext> open)
        : IConnectionListener
    {
        public EndPoint EndPoint => sockets.EndPoint;

        public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken cancellationToken)
        {
            var connection = await sockets.AcceptAsync(cancellationToken);
            if (connection is not null)
                open.Add(connection, ((IPEndPoint)connection.RemoteEndPoint!).Address);
            return connection;
        }

        public ValueTask UnbindAsync(CancellationToken cancellationToken) => sockets.UnbindAsync(cancellationToken);

        public ValueTask DisposeAsync() => sockets.DisposeAsync();
    }
}
