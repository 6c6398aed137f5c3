using Hexbond.Engine.Platform;

namespace Hexbond.Game.Diagnostics.Storage;

/// <summary>An object store in a folder, with a folder for each bucket. No name leads out of them.</summary>
public sealed class FolderObjectStore(string root) : IObjectStore
{
    public void PutObject(string bucket, string objectPath, Stream content)
    {
        var path = PathOf(bucket, objectPath);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        AtomicFile.Write(path, content.CopyTo);
    }

    public Stream GetObject(string bucket, string objectPath) => File.OpenRead(PathOf(bucket, objectPath));

    private string PathOf(string bucket, string objectPath) =>
        Inside(Inside(Path.GetFullPath(root), bucket), objectPath);

    private static string Inside(string folder, string name)
    {
        var path = Path.GetFullPath(name, folder);
        var prefix = Path.EndsInDirectorySeparator(folder) ? folder : folder + Path.DirectorySeparatorChar;
        return path.Length > prefix.Length && path.StartsWith(prefix, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"'{name}' leads out of the store.");
    }
}
