namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>White noise for air, sand and breath; or sparse impulses for sparks and drops.</summary>
internal sealed class Noise : IGenerator
{
    /// <summary>Impulses per second; 0 for steady noise.</summary>
    public float Grains { get; init; }

    public void Generate(Span<float> samples, Func<float, float> frequency, Random random)
    {
        var chance = Grains / AudioClip.SampleRate;
        foreach (ref var sample in samples)
        {
            if (Grains == 0 || random.NextSingle() < chance)
                sample = random.NextSingle() * 2 - 1;
        }
    }
}
