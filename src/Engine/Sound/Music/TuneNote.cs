namespace Hexbond.Engine.Sound.Music;

/// <summary>One note of a tune; places and lengths are in beats.</summary>
internal sealed record TuneNote(TuneVoice Voice, float Pitch, double Begin, double Length, bool IsAccented);
