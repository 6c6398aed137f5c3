namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>One sound to make: how high, how long it is held and how hard it is struck.</summary>
/// <param name="Frequency">In vibrations a second.</param>
/// <param name="Take">Notes that differ only in this sound like the same thing done again.</param>
internal readonly record struct Note(float Frequency, float Seconds, float Strength = 1, int Take = 0);
