namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>
/// The room around a sound: eight echoes of different lengths that feed each other and lose their brightness, after
/// two short ones that blur what comes in.
/// </summary>
internal sealed class Reverb
{
    public const float Seconds = 1.8f; // until nothing is left of a sound

    private const int Count = 8;
    private const float Damping = 0.35f;
    private const float Lightness = 0.03f; // drums would make a room roar that answers their lowest tones too
    private static readonly int[] Lengths = [1423, 1637, 1879, 2053, 2293, 2531, 2789, 3109];
    private readonly float[][] _lines = [.. Lengths.Select(length => new float[length])];
    private readonly float[] _feedback = [.. Lengths.Select(length => MathF.Pow(0.001f, length / (Seconds * AudioClip.SampleRate)))];
    private readonly float[] _damped = new float[Count];
    private readonly AllPassFilter[] _allPasses = [new(241), new(277), new(571), new(613)];
    private float _leftBass;
    private float _rightBass;
    private int _time;

    /// <summary>Adds the room's answer to a piece of sound that follows the last piece.</summary>
    /// <param name="mix">How much of the room is heard: 0.1 a tent, 0.5 a hall.</param>
    public void AddTo(Span<float> stereo, float mix)
    {
        Span<float> echoes = stackalloc float[Count];
        for (var i = 0; i < stereo.Length; i += 2, _time++)
        {
            _leftBass = float.Lerp(_leftBass, stereo[i], Lightness);
            _rightBass = float.Lerp(_rightBass, stereo[i + 1], Lightness);
            var left = _allPasses[2].Next(_allPasses[0].Next(stereo[i] - _leftBass));
            var right = _allPasses[3].Next(_allPasses[1].Next(stereo[i + 1] - _rightBass));
            float sum = 0;
            for (var line = 0; line < Count; line++)
            {
                var end = _lines[line][_time % Lengths[line]];
                _damped[line] = float.Lerp(end, _damped[line], Damping);
                echoes[line] = _damped[line] * _feedback[line];
                sum += echoes[line];
            }

            float toLeft = 0, toRight = 0;
            for (var line = 0; line < Count; line += 2)
            {
                toLeft += echoes[line];
                toRight += echoes[line + 1];
                _lines[line][_time % Lengths[line]] = left + echoes[line] - sum * 2 / Count;
                _lines[line + 1][_time % Lengths[line + 1]] = right + echoes[line + 1] - sum * 2 / Count;
            }

            stereo[i] += mix * toLeft;
            stereo[i + 1] += mix * toRight;
        }
    }

    /// <summary>Spreads a sound over a moment and keeps all its tones.</summary>
    private sealed class AllPassFilter(int length)
    {
        private const float Gain = 0.6f;
        private readonly float[] _line = new float[length];
        private int _time;

        public float Next(float sample)
        {
            ref var kept = ref _line[_time++ % length];
            var late = kept - Gain * sample;
            kept = sample + Gain * late;
            return late;
        }
    }
}
