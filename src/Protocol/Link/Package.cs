namespace Hexbond.Protocol.Link;

/// <summary>The unit on the wire.</summary>
public readonly record struct Package(PackageType Type, byte[] Body);

public enum PackageType : byte
{
    /// <summary>Empty from the client; the server answers with its <see cref="HandshakeReply"/>.</summary>
    PKG_HANDSHAKE = 1,
    PKG_HANDSHAKE_ACK = 2,
    PKG_HEARTBEAT = 3,
    /// <summary>Holds one <see cref="Message"/>.</summary>
    PKG_DATA = 4,
    /// <summary>The server wants the client gone.</summary>
    PKG_KICK = 5,
}

/// <summary>The same values under the names that servers give them.</summary>
public enum PacketType : byte
{
    Handshake = PackageType.PKG_HANDSHAKE,
    HandshakeACK = PackageType.PKG_HANDSHAKE_ACK,
    Heartbeat = PackageType.PKG_HEARTBEAT,
    TransData = PackageType.PKG_DATA,
    ConnectionClose = PackageType.PKG_KICK,
}
