namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>
/// One layer of a sound, such as the ring of a blade or the air that it cuts: generator, filters, envelope, drive and
/// pan.
/// </summary>
internal sealed class Layer(IGenerator generator)
{
    private const int Step = 32;        // samples between two updates of the cut-offs
    private const float Onset = 0.025f; // seconds: the window in which layers are leveled

    public required Envelope Envelope { get; init; }

    /// <summary>Seconds after the beginning of the sound.</summary>
    public float At { get; init; }

    /// <summary>
    /// Against the other layers, as it is heard: a tick and a drum of the same volume are equally loud.
    /// </summary>
    public float Volume { get; init; } = 1;

    /// <summary>From -1, left, to 1, right.</summary>
    public float Pan { get; init; }

    /// <summary>Between the left and the right channel, in cents; 0 for a single voice.</summary>
    public float Detune { get; init; }

    /// <summary>In multiples of the note.</summary>
    public Sweep Pitch { get; init; } = new(1);

    /// <summary>Cut-off in Hz, 24 dB per octave; null for no filter.</summary>
    public Sweep? LowPass { get; init; }

    /// <summary>Cut-off in Hz, 12 dB per octave; null for no filter.</summary>
    public Sweep? HighPass { get; init; }
    public float Resonance { get; init; } = 0.7f;

    /// <summary>Seconds in which pitch and filters glide; 0 for as long as the layer lasts.</summary>
    public float Glide { get; init; }

    /// <summary>Extra gain into a tanh saturation; 0 for clean.</summary>
    public float Drive { get; init; }

    /// <summary>How often it sounds, and after how many seconds again.</summary>
    public int Times { get; init; } = 1;
    public float Every { get; init; } = 0.1f;

    /// <summary>Random variation of each repeat in pitch, timing and volume, from 0 to 1.</summary>
    public float Stray { get; init; }

    public float SecondsFor(Note note) => At + (Times - 1 + Stray) * Every + Envelope.SecondsFor(note);

    public void AddTo(Span<float> stereo, Note note)
    {
        var random = new Random(note.Take);
        for (var i = 0; i < Times; i++)
        {
            var start = At + (i + Stray * random.NextSingle()) * Every;
            var pitchRatio = 1 + Stray * (random.NextSingle() - 0.5f);
            var volume = Volume * note.Strength * (1 - Stray * random.NextSingle());
            AddOnce(
                stereo[(2 * (int)(start * AudioClip.SampleRate))..],
                note with { Frequency = note.Frequency * pitchRatio, Take = note.Take + 31 * i }, volume);
        }
    }

    private void AddOnce(Span<float> stereo, Note note, float volume)
    {
        float left = volume * MathF.Min(1, 1 - Pan), right = volume * MathF.Min(1, 1 + Pan);
        if (Detune == 0)
        {
            Add(stereo, note, left, right);
            return;
        }

        var detuneRatio = MathF.Pow(2, Detune / 2400);
        Add(stereo, note with { Frequency = note.Frequency * detuneRatio }, left, 0);
        Add(stereo, note with { Frequency = note.Frequency / detuneRatio, Take = note.Take + 7919 }, 0, right);
    }

    private void Add(Span<float> stereo, Note note, float left, float right)
    {
        var samples = new float[(int)(Envelope.SecondsFor(note) * AudioClip.SampleRate)];
        var glide = Glide == 0 ? 1 : samples.Length / (Glide * AudioClip.SampleRate);
        generator.Generate(samples, progress => note.Frequency * Pitch.At(progress * glide), new Random(note.Take));
        ApplyFilters(samples, glide);
        Envelope.Shape(samples, note);
        var level = MathF.Sqrt(0.25f / (Loudness.FindHighestPower(samples, 1, Onset) + 1e-9f));
        for (var i = 0; i < samples.Length && 2 * i < stereo.Length; i++)
        {
            var sample = samples[i] * level;
            if (Drive > 0)
                sample = MathF.Tanh(sample * (1 + Drive));
            stereo[2 * i] += sample * left;
            stereo[2 * i + 1] += sample * right;
        }
    }

    private void ApplyFilters(Span<float> samples, float glide)
    {
        StateVariableFilter lowPass = default, secondLowPass = default, highPass = default;
        for (var i = 0; i < samples.Length; i++)
        {
            if (i % Step == 0)
            {
                var progress = glide * i / samples.Length;
                lowPass.SetCutOff(LowPass?.At(progress) ?? 0, Resonance);
                secondLowPass.SetCutOff(LowPass?.At(progress) ?? 0, 0.7f);
                highPass.SetCutOff(HighPass?.At(progress) ?? 0, Resonance);
            }

            if (LowPass is not null)
                samples[i] = secondLowPass.LowPass(lowPass.LowPass(samples[i]));
            if (HighPass is not null)
                samples[i] = highPass.HighPass(samples[i]);
        }
    }
}
