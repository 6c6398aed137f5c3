using System.Buffers.Binary;

namespace Hexbond.Desktop;

/// <summary>
/// Linux loads a native library without looking at its length. One that a broken download has cut short would end the
/// program with a bus error, and without a word.
/// </summary>
public static class LibraryFiles
{
    private const int HeaderLength = 64;

    /// <exception cref="IOException">A library in the folder is not whole.</exception>
    public static void Check(string folder, string pattern = "*.so")
    {
        if (!OperatingSystem.IsLinux())
            return;
        foreach (var file in Directory.GetFiles(folder, pattern))
        {
            if (new FileInfo(file).Length < FullLength(file))
                throw new IOException($"The file '{Path.GetFileName(file)}' is not whole.");
        }
    }

    /// <summary>The table of sections comes last in a library, and its header says where.</summary>
    private static long FullLength(string file)
    {
        Span<byte> header = stackalloc byte[HeaderLength];
        using var library = File.OpenRead(file);
        if (library.ReadAtLeast(header, HeaderLength, throwOnEndOfStream: false) < HeaderLength)
            return HeaderLength;
        return BinaryPrimitives.ReadInt64LittleEndian(header[40..])
            + BinaryPrimitives.ReadUInt16LittleEndian(header[58..])
            * BinaryPrimitives.ReadUInt16LittleEndian(header[60..]);
    }
}
