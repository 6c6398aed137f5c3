namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>A steady tone of one waveform, which may tremble like a singer's voice.</summary>
internal sealed class Oscillator : IGenerator
{
    private const int Step = 32;
    private const float Settling = 0.35f; // seconds until a voice trembles fully

    public Waveform Wave { get; init; }

    /// <summary>How often a second it trembles.</summary>
    public float VibratoSpeed { get; init; }

    /// <summary>How far, in hundredths of a half tone.</summary>
    public float VibratoDepth { get; init; }

    public void Generate(Span<float> samples, Func<float, float> frequency, Random random)
    {
        // A sine begins at zero, so that it never clicks; other waves begin anywhere, as if they had sounded before.
        var phase = Wave == Waveform.Sine ? 0 : random.NextSingle();
        float advance = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            if (i % Step == 0)
                advance = frequency((float)i / samples.Length) * Vibrato((float)i / AudioClip.SampleRate) / AudioClip.SampleRate;
            samples[i] = Sample(phase, advance);
            phase += advance;
            phase -= MathF.Floor(phase);
        }
    }

    private float Vibrato(float time) => VibratoDepth == 0
        ? 1
        : MathF.Pow(2, VibratoDepth / 1200 * MathF.Min(1, time / Settling) * MathF.Sin(MathF.Tau * VibratoSpeed * time));

    private float Sample(float phase, float advance) => Wave switch
    {
        Waveform.Sine => MathF.Sin(MathF.Tau * phase),
        Waveform.Triangle => 1 - 4 * MathF.Abs(phase - 0.5f),
        Waveform.Saw => 2 * phase - 1 - PolyBlep(phase, advance),
        _ => (phase < 0.5f ? 1 : -1) + PolyBlep(phase, advance) - PolyBlep((phase + 0.5f) % 1, advance),
    };

    /// <summary>Rounds a wave's jump off; a sharp one would add tones that don't belong to the pitch.</summary>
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
