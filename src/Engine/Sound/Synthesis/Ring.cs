using Hexbond.Engine.Sound.Playing;

namespace Hexbond.Engine.Sound.Synthesis;

/// <summary>Something that was struck and rings: wood, a bell, a blade.</summary>
internal sealed class Ring : IGenerator
{
    public required Body Body { get; init; }

    public void Make(Span<float> samples, Func<float, float> pitch, Random random)
    {
        float lowest = pitch(0), volume = 1;
        for (var tone = 0; tone < Body.Tones.Length; tone++, volume *= Body.Brightness)
        {
            var ratio = Body.Tones[tone];
            // No two blades are alike, but the lowest tone must be true for music.
            var vibrations = lowest * ratio * (tone == 0 ? 1 : 1 + 0.006f * (random.NextSingle() - 0.5f));
            if (vibrations < 0.45f * Recording.Rate)
                Add(samples, vibrations, volume, MathF.Max(0, ratio - 1) * Body.Damping * 5 / samples.Length);
        }
    }

    /// <summary>Adds one tone by turning a pointer a little further, and making it a little shorter, with each sample.</summary>
    private static void Add(Span<float> samples, float vibrations, float volume, float loss)
    {
        var (sin, cos) = Math.SinCos(Math.Tau * vibrations / Recording.Rate);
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
