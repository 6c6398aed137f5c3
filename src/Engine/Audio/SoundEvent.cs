namespace Hexbond.Engine.Audio;

/// <summary>
/// The game's handle to a sound. Without a device, or with an unknown path, it is invalid and every call harmless.
/// </summary>
public sealed class SoundEvent
{
    private readonly SoundEvents _events;
    private ISoundVoice? _voice;

    internal SoundEvent(SoundEvents events, string path, ISoundVoice? voice)
    {
        _events = events;
        _voice = voice;
        Path = path;
        Note(SoundAction.Create);
    }

    public string Path { get; }
    public bool IsValid => _voice is not null;
    public bool IsPlaying => _voice?.IsPlaying ?? false;

    public void Start()
    {
        Note(SoundAction.Start);
        _voice?.Start();
    }

    public void Stop(StopMode mode)
    {
        Note(SoundAction.Stop, mode.ToString());
        _voice?.Stop(mode);
    }

    public void SetParameter(string name, float value)
    {
        Note(SoundAction.SetParameter, $"{name}={value}");
        _voice?.SetParameter(name, value);
    }

    /// <summary>Lets go of the sound: it plays out by itself and can't be used again.</summary>
    public void Release()
    {
        Note(SoundAction.Release);
        _voice?.Release();
        _voice = null;
    }

    private void Note(SoundAction action, string detail = "") => _events.Note(new SoundCall(Path, action, detail));
}

public enum StopMode
{
    AllowFadeOut = 0,
    Immediate = 1,
}
