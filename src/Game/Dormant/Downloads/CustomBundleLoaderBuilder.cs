using Hexbond.Engine.Platform;
using Hexbond.Game.Dormant.Helpers;

namespace Hexbond.Game.Dormant.Downloads;

/// <summary>
/// Decides where a packed archive is read from, and how. The game's own archives are folders, and need none of this.
/// </summary>
/// <param name="web">Fetches what is not on this machine.</param>
/// <param name="folders">Are looked into first.</param>
/// <param name="baseUri">Where all other archives are, with a slash at its end.</param>
/// <param name="useCache">Whether plain archives from the web are kept, and read from there.</param>
/// <param name="decryptor">Without one, encrypted archives are refused.</param>
public sealed class CustomBundleLoaderBuilder(
    WebClient web, BundleFolders folders, Uri baseUri, bool useCache, IStreamDecryptor? decryptor = null)
{
    public IBundleLoader Create(BundleInfo bundle)
    {
        var address = AddressOf(bundle.Filename);
        var cacheFile = useCache ? Path.Combine(folders.Cache, MD5Helper.StringMD5($"{address} {bundle.Hash}")) : null;
        if (File.Exists(cacheFile))
            return new WebRequestBundleLoader(web, address, cacheFile);

        var file = new[] { folders.Storable, folders.ReadOnly }
            .Select(folder => Path.Combine(folder, bundle.Filename)).FirstOrDefault(File.Exists)
            ?? (address.IsFile ? address.LocalPath : null);
        if (bundle.Encoding == "")
            return Plain(cacheFile);
        return decryptor?.AlgorithmName == bundle.Encoding
            ? new DecryptingBundleLoader(Plain(keepIn: null), decryptor)
            : throw new NotSupportedException($"Not support the encryption algorithm '{bundle.Encoding}'.");

        IBundleLoader Plain(string? keepIn) =>
            file is null ? new WebRequestBundleLoader(web, address, keepIn) : new FileBundleLoader(file);
    }

    /// <summary>A list of archives may come from a server, and must not lead out of the folders.</summary>
    private Uri AddressOf(string filename)
    {
        var segments = filename.Split('/');
        return segments.Any(segment => segment is "" or ".." || segment.AsSpan().ContainsAny('\\', ':'))
            ? throw new InvalidDataException($"'{filename}' is no relative path of an archive.")
            : new Uri(baseUri, string.Join('/', segments.Select(Uri.EscapeDataString)));
    }
}

/// <summary>One packed archive.</summary>
/// <param name="Filename">Its relative path, with forward slashes.</param>
/// <param name="Encoding">The algorithm that it is encrypted with; empty for none.</param>
/// <param name="Hash">Tells its versions apart in the cache.</param>
public sealed record BundleInfo(string Filename, string Encoding = "", string Hash = "");

/// <summary>Where archives lie on this machine.</summary>
/// <param name="Storable">Updates, which come before <paramref name="ReadOnly"/>.</param>
/// <param name="ReadOnly">Those that came with the program.</param>
/// <param name="Cache">Copies of those from the web.</param>
public sealed record BundleFolders(string Storable, string ReadOnly, string Cache);
