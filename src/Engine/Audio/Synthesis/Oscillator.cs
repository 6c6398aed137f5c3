namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>An oscillator of one waveform, with vibrato. Saw and square are band-limited by PolyBLEP.</summary>
internal sealed class Oscillator : IGenerator
{
    private const int Step = 32;
    private const float VibratoFadeIn = 0.35f; // seconds

    public Waveform Wave { get; init; }

    /// <summary>In Hz.</summary>
    public float VibratoSpeed { get; init; }

    /// <summary>In cents.</summary>
    public float VibratoDepth { get; init; }

    public void Generate(Span<float> samples, Func<float, float> frequency, Random random)
    {
        // A sine starts at phase zero, so that it never clicks; other waves start at a random phase.
        var phase = Wave == Waveform.Sine ? 0 : random.NextSingle();
        float advance = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            if (i % Step == 0)
                advance = frequency((float)i / samples.Length)
                    * Vibrato((float)i / AudioClip.SampleRate) / AudioClip.SampleRate;
            samples[i] = Sample(phase, advance);
            phase += advance;
            phase -= MathF.Floor(phase);
        }
    }

    private float Vibrato(float time) => VibratoDepth == 0
        ? 1
        : MathF.Pow(
            2, VibratoDepth / 1200 * MathF.Min(1, time / VibratoFadeIn) * MathF.Sin(MathF.Tau * VibratoSpeed * time));

    private float Sample(float phase, float advance) => Wave switch
    {
        Waveform.Sine => MathF.Sin(MathF.Tau * phase),
        Waveform.Triangle => 1 - 4 * MathF.Abs(phase - 0.5f),
        Waveform.Saw => 2 * phase - 1 - PolyBlep(phase, advance),
        _ => (phase < 0.5f ? 1 : -1) + PolyBlep(phase, advance) - PolyBlep((phase + 0.5f) % 1, advance),
    };

    /// <summary>The polynomial band-limited step: it rounds off a wave's jump, which would otherwise alias.</summary>
    private static float PolyBlep(float phase, float advance)
    {
        if (phase < advance)
            return -(1 - phase / advance) * (1 - phase / advance);
        var left = (1 - phase) / advance;
        return left < 1 ? (1 - left) * (1 - left) : 0;
    }
}

internal enum Waveform
{
    /// <summary>Pure and soft, like a whistle.</summary>
    Sine,

    /// <summary>Round and a little hollow, like a flute.</summary>
    Triangle,

    /// <summary>Full, like strings and brass.</summary>
    Saw,

    /// <summary>Hollow, like a clarinet.</summary>
    Square,
}
