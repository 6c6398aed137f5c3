using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Listening;

/// <summary>Lets a hero be heard.</summary>
public sealed class HeroSoundComponent : BaseComponent
{
    public void PlaySkillSound(string eventPath) => World.Listener.PlaySound(Entity, eventPath);
}
