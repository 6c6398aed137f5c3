using Hexbond.Engine.Logging;

namespace Hexbond.Engine.Audio;

/// <summary>The sounds of the game, by paths such as "event:/UI/ButtonClick".</summary>
public sealed class SoundEvents
{
    private readonly HashSet<string> _unknown = [];
    private readonly Log _log;

    internal SoundEvents(Log log) => _log = log;

    /// <summary>Raised for all that is asked of any sound, heard or not.</summary>
    public event Action<SoundCall>? Called;

    /// <summary>What makes the sounds; nothing is heard without one.</summary>
    public ISoundDevice? Device { get; set; }

    public SoundEvent Create(string path)
    {
        var voice = Device?.Create(path);
        if (Device is not null && voice is null && _unknown.Add(path))
            _log.Warning($"There is no sound '{path}'.");
        return new SoundEvent(this, path, voice);
    }

    /// <summary>Plays a sound once, to its end.</summary>
    public void PlayOnce(string path)
    {
        var sound = Create(path);
        sound.Start();
        sound.Release();
    }

    internal void Note(SoundCall call) => Called?.Invoke(call);
}
