namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>One note to synthesize: pitch, duration and velocity.</summary>
/// <param name="Frequency">In Hz.</param>
/// <param name="Take">The random seed: notes that differ only in this sound like the same thing done again.</param>
internal readonly record struct Note(float Frequency, float Seconds, float Strength = 1, int Take = 0);
