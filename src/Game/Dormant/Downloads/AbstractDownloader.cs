namespace Hexbond.Game.Dormant.Downloads;

/// <summary>Fetches one text file, such as the list of servers.</summary>
public interface IDownloader
{
    Uri BaseUri { get; set; }
    int MaxTaskCount { get; set; }

    /// <summary>The text at the base address itself; a failure is the task's.</summary>
    Task<string> DownloadVersionFile(Action<Progress>? onProgress = null);
}

/// <summary>What all downloaders share: the base address and the paths below it.</summary>
public abstract class AbstractDownloader : IDownloader
{
    private const string JarPrefix = "jar:file://";

    protected AbstractDownloader(Uri? baseUri, int maxTaskCount) => (BaseUri, MaxTaskCount) = (baseUri!, maxTaskCount);

    public Uri BaseUri
    {
        get;
        set => field = value is not null && IsAllowedAbsoluteUri(value)
            ? value
            : throw new NotSupportedException($"Invalid uri:{value?.OriginalString ?? "null"}");
    }

    /// <summary>Below 1 means twice the number of processors.</summary>
    public int MaxTaskCount { get; set => field = value < 1 ? 2 * Environment.ProcessorCount : value; }

    /// <summary>An address inside an Android package.</summary>
    private bool IsJar => BaseUri.Scheme == "jar";

    public static bool IsAllowedAbsoluteUri(Uri uri) => uri.IsAbsoluteUri && uri.Scheme switch
    {
        "http" or "https" or "ftp" => true,
        "jar" => OperatingSystem.IsAndroid(),
        "file" => !uri.OriginalString.Contains("jar:"),
        _ => false,
    };

    public string GetAbsoluteUri(string relativePath) => Join(
        IsJar && !BaseUri.AbsoluteUri.StartsWith(JarPrefix, StringComparison.Ordinal)
            ? BaseUri.AbsoluteUri.Replace("jar:file:", JarPrefix)
            : BaseUri.AbsoluteUri,
        relativePath);

    public string GetAbsolutePath(string relativePath) =>
        Join(IsJar ? BaseUri.AbsolutePath.Replace("file://", JarPrefix) : BaseUri.AbsolutePath, relativePath);

    public abstract Task<string> DownloadVersionFile(Action<Progress>? onProgress = null);

    private static string Join(string start, string relativePath) =>
        start.EndsWith('/') ? start + relativePath : $"{start}/{relativePath}";
}
