namespace Hexbond.Game.App;

/// <summary>How a client starts.</summary>
public sealed record GameOptions
{
    public const string StartupScene = "Startup";

    /// <summary>In any scene but "Startup" the client skips splash and login, and opens the mode selection.</summary>
    public string SceneName { get; init; } = StartupScene;

    /// <summary>False: only the data is loaded, and whoever started the client opens windows of their own.</summary>
    public bool OpensFirstWindow { get; init; } = true;

    /// <summary>A language code such as "zh-CN" to switch to; the choice is remembered.</summary>
    public string? Language { get; init; }
}
