using System.IO.Compression;

namespace Hexbond.Simulation.Dormant.Serialization;

/// <summary>Makes bytes smaller: a bare deflate stream, without the frame of a zip or gzip file.</summary>
public static class Compressor
{
    public static byte[] Compress(Serializer serializer) => Compress(serializer.Data.AsSpan(0, serializer.Length));

    public static byte[] Compress(ReadOnlySpan<byte> data)
    {
        using var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal))
            deflate.Write(data);
        return packed.ToArray();
    }

    public static byte[] Decompress(byte[] data)
    {
        using var inflate = new DeflateStream(new MemoryStream(data), CompressionMode.Decompress);
        using var plain = new MemoryStream();
        inflate.CopyTo(plain);
        return plain.ToArray();
    }
}
