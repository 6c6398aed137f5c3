namespace Hexbond.Engine.Audio;

/// <summary>What plays sounds: the mixer, or something silent.</summary>
public interface ISoundDevice
{
    /// <summary>Prepares a sound by its event path; null when no sound has this path.</summary>
    ISoundVoice? Create(string path);
}

/// <summary>One sound that a device can play.</summary>
public interface ISoundVoice
{
    bool IsPlaying { get; }

    /// <summary>Plays from the beginning, also when it is playing already.</summary>
    void Start();

    void Stop(StopMode mode);

    void SetParameter(string name, float value);

    /// <summary>Gives the voice back when it has played out; nothing else is asked of it afterwards.</summary>
    void Release();
}
