namespace Hexbond.Engine.Audio;

/// <summary>One thing the game asked of a sound.</summary>
/// <param name="Detail">The parameter with its new value, or the stop mode.</param>
public sealed record SoundCall(string Path, SoundAction Action, string Detail = "");

public enum SoundAction
{
    Create,
    Start,
    SetParameter,
    Stop,
    Release,
}
