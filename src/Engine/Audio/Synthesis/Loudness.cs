namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>
/// How loud people find a sound, in decibels below the loudest possible. Ears hardly hear the lowest tones, and high
/// ones a little better than others; the two filters here are the usual ones for broadcasts at 48,000 samples a second.
/// </summary>
public static class Loudness
{
    private const float Moment = 0.2f; // seconds that ears take together
    private const int Parts = 5;       // of a moment: the next one begins a part later

    /// <summary>The loudest moment of a stereo sound.</summary>
    public static float Measure(ReadOnlySpan<float> stereo) =>
        10 * MathF.Log10(FindHighestPower(stereo, 2, Moment) + 1e-12f) - 0.691f;

    /// <summary>The power of the loudest moment; that of a full sine is 0.5.</summary>
    /// <param name="channels">How many samples stand for one instant.</param>
    internal static float FindHighestPower(ReadOnlySpan<float> samples, int channels, float seconds)
    {
        var part = (int)(seconds * AudioClip.SampleRate) / Parts;
        var energy = new double[samples.Length / channels / part + Parts];
        for (var channel = 0; channel < channels; channel++)
        {
            var highShelf = new Biquad(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
            var highPass = new Biquad(1, -2, 1, -1.99004745483398, 0.99007225036621);
            for (var i = 0; i < samples.Length / channels; i++)
            {
                var weighted = highPass.Next(highShelf.Next(samples[channels * i + channel]));
                energy[i / part] += weighted * weighted;
            }
        }

        double highest = 0;
        for (var i = 0; i <= energy.Length - Parts; i++)
            highest = Math.Max(highest, energy.Skip(i).Take(Parts).Sum());
        return (float)(highest / (part * Parts));
    }

    private struct Biquad(double a, double b, double c, double d, double e)
    {
        private double _first;
        private double _second;

        public double Next(double sample)
        {
            var result = a * sample + _first;
            _first = b * sample - d * result + _second;
            _second = c * sample - e * result;
            return result;
        }
    }
}
