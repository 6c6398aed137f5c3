namespace Hexbond.Engine.Sound.Playing;

/// <summary>
/// Stereo samples. They may be played from the front while the end is still being made. One that loops begins anew
/// after <see cref="LoopLength"/> while what follows there rings on over the new beginning.
/// </summary>
/// <param name="length">In frames: one sample for the left, one for the right.</param>
public sealed class Recording(int length, int loopLength = 0)
{
    public const int Rate = 48000;

    private readonly short[] _samples = new short[2 * length];
    private volatile int _finished;

    public int Length => length;
    public int LoopLength => loopLength;

    /// <summary>How many frames can be played already.</summary>
    public int Finished => _finished;

    public static Recording Of(ReadOnlySpan<float> stereo)
    {
        var recording = new Recording(stereo.Length / 2);
        recording.Append(stereo);
        return recording;
    }

    internal void Append(ReadOnlySpan<float> stereo)
    {
        Span<short> free = _samples.AsSpan(2 * _finished);
        for (int i = 0; i < stereo.Length; i++)
            free[i] = (short)(Math.Clamp(stereo[i], -1, 1) * short.MaxValue);
        _finished += stereo.Length / 2;
    }

    internal void AddTo(ref float left, ref float right, int frame, float volume)
    {
        left += _samples[2 * frame] * (volume / short.MaxValue);
        right += _samples[2 * frame + 1] * (volume / short.MaxValue);
    }
}
