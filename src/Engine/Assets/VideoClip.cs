namespace Hexbond.Engine.Assets;

/// <summary>A film as it lies on disk: an animated WebP, without sound. It is decoded while it plays.</summary>
public sealed record VideoClip(string Name, byte[] Bytes);
