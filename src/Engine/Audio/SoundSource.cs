namespace Hexbond.Engine.Audio;

/// <summary>Something authored that can be heard.</summary>
public abstract class SoundSource
{
    /// <summary>Its samples, which are rendered in the background on first use.</summary>
    public abstract Task<AudioClip> Render();

    /// <summary>What takes this sound's place when the game changes a parameter of it; null for nothing.</summary>
    internal virtual SoundSource? AfterChange(string parameter, float value) => null;
}
