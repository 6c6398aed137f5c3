using Hexbond.Engine.Sound;

namespace Hexbond.Engine;

/// <summary>What a running engine needs to know before its first frame.</summary>
public sealed class EngineOptions
{
    /// <summary>Where the authored files are, the first folder first; asset paths are relative to them.</summary>
    public IReadOnlyList<string> ContentFolders { get; init; } =
    [
        Path.Combine(AppContext.BaseDirectory, "content"),
        Path.Combine(AppContext.BaseDirectory, "content", "BuiltIn"),
    ];

    /// <summary>What makes the sounds; nothing is heard without one.</summary>
    public ISoundDevice? SoundDevice { get; init; }
}
