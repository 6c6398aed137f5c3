using Hexbond.Engine.Assets;
using Hexbond.Engine.Logging;

namespace Hexbond.Engine.Audio;

/// <summary>
/// Mixes the sounds under "sounds/" into one stereo stream, which the audio output, a file or a test pulls.
/// </summary>
public sealed class AudioMixer(AssetLibrary assets, Log log) : ISoundDevice
{
    private const float Knee = 0.6f; // the knee: linear below, soft-clipped by tanh above

    /// <summary>The limiter keeps the sum below this, and gives the level back at this much gain a second.</summary>
    private const float Ceiling = 0.9f;

    private const float ReleaseRate = 1.5f;

    /// <summary>
    /// Far more than any fight has at once. But once the sound server has ended, nothing plays out any more.
    /// </summary>
    private const int MaxPlaying = 200;

    private readonly SoundLibrary _library = new(assets, log);
    private readonly List<Playback> _playing = [];
    private float _gain = 1;

    public ISoundVoice? Create(string path) => _library.Find(path) is { } source ? new MixerVoice(this, source) : null;

    /// <summary>Mixes the next buffer; called on the audio thread.</summary>
    /// <param name="stereo">Interleaved, at <see cref="AudioClip.SampleRate"/>.</param>
    public void Fill(Span<float> stereo)
    {
        stereo.Clear();
        lock (_playing)
        {
            for (var i = _playing.Count - 1; i >= 0; i--)
            {
                _playing[i].AddTo(stereo);
                if (_playing[i].IsOver)
                    _playing.RemoveAt(i);
            }
        }

        foreach (ref var sample in stereo)
            sample = SoftClip(Limit(sample));
    }

    internal Playback Play(SoundSource source)
    {
        var playback = new Playback(source, source.Render());
        lock (_playing)
        {
            if (_playing.Count >= MaxPlaying)
                _playing.RemoveAll(other => other.IsEnding);
            _playing.Add(playback);
            // Equal sounds that begin together add up in phase, and seven hits would drown every skill. So they get no
            // louder than seven different ones.
            var equals = _playing.FindAll(other => other.IsDue && other.Sound == source);
            equals.ForEach(equal => equal.Volume = 1 / MathF.Sqrt(equals.Count));
        }

        return playback;
    }

    /// <summary>A peak limiter: when many skills burst at once, all is turned down instead of distorted.</summary>
    private float Limit(float sample)
    {
        _gain = MathF.Min(1, _gain + ReleaseRate / (2 * AudioClip.SampleRate));
        if (MathF.Abs(sample) * _gain > Ceiling)
            _gain = Ceiling / MathF.Abs(sample);
        return sample * _gain;
    }

    private static float SoftClip(float sample)
    {
        var over = MathF.Abs(sample) - Knee;
        return over <= 0 ? sample : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh(over / (1 - Knee)), sample);
    }
}
