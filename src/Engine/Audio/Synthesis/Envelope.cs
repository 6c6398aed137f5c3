namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>
/// An ADSR envelope; times in seconds. Without a <see cref="Sustain"/> level the sound decays to silence. With one it
/// holds that level as long as the note lasts, and is then released.
/// </summary>
internal sealed record Envelope(float Attack, float Decay, float Sustain, float Release)
{
    private const float Steepness = 5;
    private static readonly float Rest = MathF.Exp(-Steepness);

    public float SecondsFor(Note note) => Sustain > 0 ? MathF.Max(note.Seconds, Attack) + Release : Attack + Decay;

    public void Shape(Span<float> samples, Note note)
    {
        var end = Sustain > 0 ? MathF.Max(note.Seconds, Attack) : float.MaxValue;
        for (var i = 0; i < samples.Length; i++)
        {
            var time = i / (float)AudioClip.SampleRate;
            samples[i] *= HeldLevel(MathF.Min(time, end)) * (time > end ? Fall((time - end) / Release) : 1);
        }
    }

    private float HeldLevel(float time)
    {
        var risen = time / Attack;
        return risen < 1 ? risen * risen * (3 - 2 * risen) : Sustain + (1 - Sustain) * Fall((time - Attack) / Decay);
    }

    /// <summary>An exponential decay from 1 to exactly 0.</summary>
    private static float Fall(float progress) =>
        progress >= 1 ? 0 : (MathF.Exp(-Steepness * progress) - Rest) / (1 - Rest);
}
