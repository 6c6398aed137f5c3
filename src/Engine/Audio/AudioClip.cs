namespace Hexbond.Engine.Audio;

/// <summary>
/// Interleaved 16-bit stereo samples. They can be played from the front while the end is still being rendered. A
/// looping clip restarts after <see cref="LoopLength"/>, and its tail rings on over the new beginning.
/// </summary>
/// <param name="length">In frames: one sample for the left and one for the right.</param>
/// <param name="loopLength">In frames; 0 when it ends.</param>
public sealed class AudioClip(int length, int loopLength = 0)
{
    /// <summary>In Hz.</summary>
    public const int SampleRate = 48000;

    // Pinned, since the collector stops the mixer while it moves memory, and music has tens of megabytes.
    private readonly short[] _samples = GC.AllocateArray<short>(2 * length, pinned: true);
    private volatile int _finished;

    public int Length => length;
    public int LoopLength => loopLength;

    /// <summary>What can be played already.</summary>
    public ReadOnlySpan<short> Samples => _samples.AsSpan(0, _finished);

    internal void Append(ReadOnlySpan<float> stereo)
    {
        var free = _samples.AsSpan(_finished);
        for (var i = 0; i < stereo.Length; i++)
            free[i] = (short)(Math.Clamp(stereo[i], -1, 1) * short.MaxValue);
        _finished += stereo.Length;
    }
}
