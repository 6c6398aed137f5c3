using Hexbond.Engine.Audio;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Presentation.Battle;

/// <summary>The sounds of units, by the ids with which the battle can change and end them.</summary>
internal sealed class BattleSounds(SoundEvents events)
{
    // A sound's id is its place in the list plus one.
    private readonly List<(BaseEntity? Entity, SoundEvent Sound)> _sounds = [];

    /// <summary>A unit that makes the same sound again begins it anew.</summary>
    public int Play(BaseEntity? entity, string path)
    {
        var index = _sounds.FindIndex(played => played.Entity == entity && played.Sound.Path == path);
        if (index < 0)
        {
            index = _sounds.Count;
            _sounds.Add((entity, events.Create(path)));
        }

        _sounds[index].Sound.Start();
        return index + 1;
    }

    public void Change(int id, string parameter, int value) => Find(id)?.SetParameter(parameter, value);

    public void Stop(int id) => Find(id)?.Stop(StopMode.AllowFadeOut);

    /// <summary>The sounds of a unit end with it.</summary>
    public void StopAllOf(BaseEntity entity)
    {
        foreach (var (maker, sound) in _sounds)
            if (maker == entity)
                sound.Stop(StopMode.AllowFadeOut);
    }

    public void Release()
    {
        foreach ((_, var sound) in _sounds)
        {
            sound.Stop(StopMode.AllowFadeOut);
            sound.Release();
        }
    }

    private SoundEvent? Find(int id) => id > 0 ? _sounds[id - 1].Sound : null;
}
