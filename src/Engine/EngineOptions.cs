#if DEBUG
using System.Reflection;
#endif
using Hexbond.Engine.Logging;

namespace Hexbond.Engine;

/// <summary>What a running engine needs to know before its first frame.</summary>
public sealed class EngineOptions
{
    /// <summary>Where the authored files are, the first folder first; asset paths are relative to them.</summary>
    public IReadOnlyList<string> ContentFolders { get; init; } =
    [
#if DEBUG
        // Straight from the repository, so that edits show without a build.
        .. typeof(EngineOptions).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
            .Where(data => data.Key == "ContentFolder")
            .Select(data => data.Value!),
#endif
        Path.Combine(AppContext.BaseDirectory, "content"),
    ];

    /// <summary>
    /// Holds what outlives the program: preferences, device id, logs. Without one, nothing is written.
    /// </summary>
    public string? ProfileFolder { get; init; }

    /// <summary>Stands in for the id that the profile folder keeps.</summary>
    public string? DeviceId { get; init; }

    /// <summary>Receives the log from its first entry on.</summary>
    public Action<LogEntry>? LogSink { get; init; }

    /// <summary>Answers web requests in place of the network.</summary>
    public HttpMessageHandler? WebHandler { get; init; }
}
