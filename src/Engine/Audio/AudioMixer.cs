using Hexbond.Engine.Assets;
using Hexbond.Engine.Logging;

namespace Hexbond.Engine.Audio;

/// <summary>
/// Plays the sounds that are written under "sounds/" and mixes them into one stream, which a machine's speakers, a file
/// or a test takes from it.
/// </summary>
public sealed class AudioMixer(AssetLibrary assets, Log log) : ISoundDevice
{
    private const float Headroom = 0.6f; // below this, sounds add up as they are; above, loud moments are softened

    private readonly SoundLibrary _library = new(assets, log);
    private readonly List<Playback> _playing = [];

    public ISoundVoice? Create(string path) => _library.Find(path) is { } source ? new MixerVoice(this, source) : null;

    /// <summary>Writes the next moment of everything that plays; called from the thread that feeds the speakers.</summary>
    /// <param name="stereo">Left and right by turns, <see cref="AudioClip.SampleRate"/> of each a second.</param>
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
            sample = SoftClip(sample);
    }

    internal Playback Play(SoundSource source)
    {
        var playback = new Playback(source.Render());
        lock (_playing)
            _playing.Add(playback);
        return playback;
    }

    private static float SoftClip(float sample)
    {
        var over = MathF.Abs(sample) - Headroom;
        return over <= 0 ? sample : MathF.CopySign(Headroom + (1 - Headroom) * MathF.Tanh(over / (1 - Headroom)), sample);
    }
}
