using Hexbond.Engine.Logging;

namespace Hexbond.Engine.Sound;

/// <summary>The sounds of the game, by paths such as "event:/UI/ButtonClick".</summary>
public sealed class SoundEvents
{
    private readonly HashSet<string> _unknown = [];
    private readonly ISoundDevice? _device;
    private readonly Log _log;

    internal SoundEvents(ISoundDevice? device, Log log)
    {
        _device = device;
        _log = log;
    }

    /// <summary>Raised for all that is asked of any sound, heard or not.</summary>
    public event Action<SoundCall>? Called;

    public SoundEvent Create(string path)
    {
        ISoundVoice? voice = _device?.Create(path);
        if (_device is not null && voice is null && _unknown.Add(path))
            _log.Warning($"There is no sound '{path}'.");
        return new SoundEvent(this, path, voice);
    }

    /// <summary>Plays a sound once, to its end.</summary>
    public void PlayOnce(string path)
    {
        SoundEvent sound = Create(path);
        sound.Start();
        sound.Release();
    }

    internal void Note(SoundCall call) => Called?.Invoke(call);

    internal void Update(float seconds) => _device?.Update(seconds);
}
