namespace Hexbond.Engine.Assets;

/// <summary>An asset is there but can't be used.</summary>
public sealed class AssetException(string path, string reason, Exception? inner = null)
    : Exception($"The asset '{path}' is damaged: {reason}", inner);
