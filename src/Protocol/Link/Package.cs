namespace Hexbond.Protocol.Link;

/// <summary>The unit on the wire.</summary>
public readonly record struct Package(PackageType Type, byte[] Body);
