using System.Text;

namespace Hexbond.Engine.Assets;

/// <summary>What a reader gets to make an asset from: the path it was asked for, and the file behind it.</summary>
public sealed record AssetFile(string Path, string FullPath)
{
    public byte[] ReadBytes() => File.ReadAllBytes(FullPath);

    public string ReadText() => File.ReadAllText(FullPath, Encoding.UTF8);
}

/// <summary>An asset is there but can't be used.</summary>
public sealed class AssetException(string path, string reason, Exception? inner = null)
    : Exception($"The asset '{path}' is damaged: {reason}", inner);
