using Hexbond.Engine.Sound.Playing;

namespace Hexbond.Engine.Sound.Synthesis;

/// <summary>
/// How loud people find a sound, in decibels below the loudest possible. Ears hardly hear the lowest tones, and high
/// ones a little better than others; the two filters here are the usual ones for broadcasts at 48,000 samples a second.
/// </summary>
public static class Loudness
{
    private const float Moment = 0.2f; // seconds that ears take together

    /// <summary>The loudest moment of a sound.</summary>
    public static float Measure(ReadOnlySpan<float> stereo)
    {
        double[] energy = new double[stereo.Length / 2 + 1];
        for (int side = 0; side < 2; side++)
        {
            var head = new Section(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
            var bass = new Section(1, -2, 1, -1.99004745483398, 0.99007225036621);
            for (int i = 0; i < stereo.Length / 2; i++)
            {
                double heard = bass.Next(head.Next(stereo[2 * i + side]));
                energy[i + 1] += heard * heard;
            }
        }
        for (int i = 1; i < energy.Length; i++)
            energy[i] += energy[i - 1];
        int length = (int)(Moment * Recording.Rate);
        double loudest = energy[Math.Min(length, energy.Length - 1)];
        for (int i = length; i < energy.Length; i++)
            loudest = Math.Max(loudest, energy[i] - energy[i - length]);
        return (float)(10 * Math.Log10(loudest / length + 1e-12) - 0.691);
    }

    private struct Section(double a, double b, double c, double d, double e)
    {
        private double _first;
        private double _second;

        public double Next(double sample)
        {
            double result = a * sample + _first;
            _first = b * sample - d * result + _second;
            _second = c * sample - e * result;
            return result;
        }
    }
}
