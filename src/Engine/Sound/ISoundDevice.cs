namespace Hexbond.Engine.Sound;

/// <summary>Whatever makes the sounds: the machine's speakers, or something silent.</summary>
public interface ISoundDevice
{
    /// <summary>Prepares a sound by its event path; null when no sound has this path.</summary>
    ISoundVoice? Create(string path);
}
