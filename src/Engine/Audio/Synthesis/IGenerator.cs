namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>The source of a layer, before filters and envelope: an oscillator, noise, a string, a resonator.</summary>
internal interface IGenerator
{
    /// <summary>Writes the raw mono signal.</summary>
    /// <param name="frequency">Gives Hz for a progress from 0, the beginning, to 1, the end.</param>
    void Generate(Span<float> samples, Func<float, float> frequency, Random random);
}
