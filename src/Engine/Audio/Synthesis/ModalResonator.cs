namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>Modal synthesis of something struck, such as wood, a bell or a blade: a sum of decaying sines.</summary>
internal sealed class ModalResonator : IGenerator
{
    public required ModalBody Body { get; init; }

    public void Generate(Span<float> samples, Func<float, float> frequency, Random random)
    {
        float lowest = frequency(0), volume = 1;
        for (var partial = 0; partial < Body.Partials.Length; partial++, volume *= Body.Brightness)
        {
            var ratio = Body.Partials[partial];
            // Partials are detuned a little, but the lowest must be true for music.
            var hertz = lowest * ratio * (partial == 0 ? 1 : 1 + 0.006f * (random.NextSingle() - 0.5f));
            if (hertz < 0.45f * AudioClip.SampleRate)
                Add(samples, hertz, volume, MathF.Max(0, ratio - 1) * Body.Damping * 5 / samples.Length);
        }
    }

    /// <summary>Adds one decaying partial by rotating and shrinking a phasor with each sample.</summary>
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
