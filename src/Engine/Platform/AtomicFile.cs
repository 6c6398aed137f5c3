namespace Hexbond.Engine.Platform;

/// <summary>Writes a file whole or not at all: it is written under another name, and renamed at the end.</summary>
public static class AtomicFile
{
    /// <summary>When <paramref name="write"/> or the disk fails, an earlier file stays as it was.</summary>
    public static void Write(string path, Action<FileStream> write)
    {
        // Several clients may write one path at the same time.
        var draft = $"{path}.{Path.GetRandomFileName()}.new";
        try
        {
            using (var file = File.Create(draft))
                write(file);
            File.Move(draft, path, overwrite: true);
        }
        catch when (File.Exists(draft))
        {
            File.Delete(draft);
            throw;
        }
    }
}
