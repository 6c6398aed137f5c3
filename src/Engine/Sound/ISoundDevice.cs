namespace Hexbond.Engine.Sound;

/// <summary>Whatever makes the sounds: the machine's speakers, or something silent.</summary>
public interface ISoundDevice
{
    /// <summary>Prepares a sound by its event path; null when no sound has this path.</summary>
    ISoundVoice? Create(string path);

    /// <summary>Called once a frame, to fade and to feed what streams.</summary>
    void Update(float seconds);
}
