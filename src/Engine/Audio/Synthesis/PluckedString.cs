namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>
/// A plucked string: a short burst of noise runs to and fro along it and loses a little of its brightness each time.
/// </summary>
internal sealed class PluckedString : IGenerator
{
    /// <summary>From 0, a steel string and a nail, to 1, a gut string and a thumb.</summary>
    public float Softness { get; init; }

    public void Generate(Span<float> samples, Func<float, float> frequency, Random random)
    {
        var loss = 0.06f + 0.44f * Softness;
        var period = AudioClip.SampleRate / frequency(0) - loss;
        var line = new float[(int)(period - 0.3f)];
        Pluck(line, random);
        // The line holds whole samples only; the rest of the period is a short delay that keeps all tones alike.
        var rest = period - line.Length;
        var turn = (1 - rest) / (1 + rest);
        float arrived = 0, sent = 0, last = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            ref var end = ref line[i % line.Length];
            sent = turn * (end - sent) + arrived;
            arrived = end;
            samples[i] = sent;
            end = 0.9995f * float.Lerp(sent, last, loss);
            last = sent;
        }
    }

    private void Pluck(Span<float> line, Random random)
    {
        float soft = 0, mean = 0;
        foreach (ref var sample in line)
        {
            soft = float.Lerp(random.NextSingle() * 2 - 1, soft, 0.3f + 0.6f * Softness);
            sample = soft;
            mean += soft / line.Length;
        }

        foreach (ref var sample in line)
            sample -= mean;
    }
}
