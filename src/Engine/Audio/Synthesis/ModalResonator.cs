namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>Something that was struck and rings: wood, a bell, a blade.</summary>
internal sealed class ModalResonator : IGenerator
{
    public required ModalBody Body { get; init; }

    public void Generate(Span<float> samples, Func<float, float> frequency, Random random)
    {
        float lowest = frequency(0), volume = 1;
        for (var tone = 0; tone < Body.Partials.Length; tone++, volume *= Body.Brightness)
        {
            var ratio = Body.Partials[tone];
            // No two blades are alike, but the lowest tone must be true for music.
            var hertz = lowest * ratio * (tone == 0 ? 1 : 1 + 0.006f * (random.NextSingle() - 0.5f));
            if (hertz < 0.45f * AudioClip.SampleRate)
                Add(samples, hertz, volume, MathF.Max(0, ratio - 1) * Body.Damping * 5 / samples.Length);
        }
    }

    /// <summary>Adds one tone by turning a pointer a little further, and making it a little shorter, with each sample.</summary>
    private static void Add(Span<float> samples, float hertz, float volume, float loss)
    {
        var (sin, cos) = Math.SinCos(Math.Tau * hertz / AudioClip.SampleRate);
        double keep = Math.Exp(-loss), x = volume, y = 0;
        sin *= keep;
        cos *= keep;
        foreach (ref var sample in samples)
        {
            sample += (float)y;
            (x, y) = (x * cos - y * sin, x * sin + y * cos);
        }
    }
}
