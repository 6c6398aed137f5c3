using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Listening;

/// <summary>Lets a hero be heard.</summary>
public sealed class HeroSoundComponent : BaseComponent
{
    private (string? Name, string Path) _last;

    /// <param name="eventPath">Below "event:/skills/".</param>
    public void PlaySkillSound(string eventPath)
    {
        // A hero has one skill, so its path is joined once and not in every fight step that casts it.
        if (_last.Name != eventPath)
            _last = (eventPath, "event:/skills/" + eventPath);
        World.Listener.PlaySound(Entity, _last.Path);
    }
}
