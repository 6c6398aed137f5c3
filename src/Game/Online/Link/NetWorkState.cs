namespace Hexbond.Game.Online.Link;

/// <summary>The life of a link. The last three end it for good.</summary>
public enum NetWorkState
{
    CLOSED = 0,
    /// <summary>Until the server has accepted the handshake.</summary>
    CONNECTING = 1,
    CONNECTED = 2,
    DISCONNECTED = 3,
    /// <summary>The server was silent for too long, while connecting or later.</summary>
    TIMEOUT = 4,
    /// <summary>The server could not be reached, or refused the handshake.</summary>
    ERROR = 5,
}
