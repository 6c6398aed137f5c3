using Hexbond.Engine.Platform;

namespace Hexbond.Game.Dormant.Downloads;

/// <summary>Reads one packed archive. It is only bytes: nothing in it is run.</summary>
public interface IBundleLoader
{
    /// <summary>What is on disk loads inside the call. A failure is the task's.</summary>
    Task<byte[]> Load();
}

/// <summary>Opens the archives of one encryption algorithm, with a key that its maker gives it.</summary>
public interface IStreamDecryptor
{
    string AlgorithmName { get; }

    Stream Decrypt(Stream encrypted);
}

internal sealed class FileBundleLoader(string path) : IBundleLoader
{
    public async Task<byte[]> Load() => File.ReadAllBytes(path);
}

/// <summary>With a cache file, it fetches the archive only while that is missing.</summary>
internal sealed class WebRequestBundleLoader(WebClient web, Uri address, string? cacheFile) : IBundleLoader
{
    public async Task<byte[]> Load()
    {
        if (File.Exists(cacheFile))
            return File.ReadAllBytes(cacheFile);
        var bytes = (await web.GetAsync(address.AbsoluteUri)).EnsureSuccess().Bytes.ToArray();
        if (cacheFile is null)
            return bytes;
        Directory.CreateDirectory(Path.GetDirectoryName(cacheFile)!);
        AtomicFile.Write(cacheFile, file => file.Write(bytes));
        return bytes;
    }
}

internal sealed class DecryptingBundleLoader(IBundleLoader source, IStreamDecryptor decryptor) : IBundleLoader
{
    public async Task<byte[]> Load()
    {
        using var decrypted = decryptor.Decrypt(new MemoryStream(await source.Load()));
        using MemoryStream plain = new();
        decrypted.CopyTo(plain);
        return plain.ToArray();
    }
}
