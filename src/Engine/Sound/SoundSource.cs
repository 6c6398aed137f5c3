using Hexbond.Engine.Sound.Playing;

namespace Hexbond.Engine.Sound;

/// <summary>Something authored that can be heard. It is made into samples when it is first played, in the background.</summary>
public abstract class SoundSource
{
    /// <summary>What takes this sound's place when the game changes a parameter of it; null for nothing.</summary>
    internal virtual SoundSource? AfterChange(string parameter, float value) => null;

    internal abstract Task<Recording> Record();
}
