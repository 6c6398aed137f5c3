namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>Something that sounds, before anything shapes it: a string, a bell, air.</summary>
internal interface IGenerator
{
    /// <summary>Writes the bare sound, at full volume all the way.</summary>
    /// <param name="frequency">Vibrations a second at each moment, from 0 for the beginning to 1 for the end.</param>
    void Generate(Span<float> samples, Func<float, float> frequency, Random random);
}
