namespace Hexbond.Engine.Audio;

internal sealed class MixerVoice(AudioMixer mixer, SoundSource source) : ISoundVoice
{
    private const float AtOnce = 0.008f;
    private const float Gently = 0.9f;
    private Playback? _playback;

    public bool IsPlaying => _playback is { IsOver: false };

    public void Start() => Play(source);

    public void Stop(StopMode mode) => _playback?.FadeOut(mode == StopMode.Immediate ? AtOnce : Gently);

    public void SetParameter(string name, float value)
    {
        if (IsPlaying && source.AfterChange(name, value) is { } next)
            Play(next);
    }

    public void Release()
    {
        if (_playback is not null)
            _playback.Loops = false;
    }

    private void Play(SoundSource next)
    {
        _playback?.FadeOut(AtOnce);
        _playback = mixer.Play(next);
    }
}
