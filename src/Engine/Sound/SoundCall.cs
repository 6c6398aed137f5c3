namespace Hexbond.Engine.Sound;

/// <summary>One thing the game asked of a sound.</summary>
public sealed record SoundCall(string Path, SoundAction Action);
