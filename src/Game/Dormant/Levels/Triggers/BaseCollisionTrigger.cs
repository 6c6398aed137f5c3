using Hexbond.Game.App;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Dormant.Levels.Triggers;

/// <summary>A thing in a level that entities enter and leave.</summary>
public abstract class BaseCollisionTrigger : AppComponent
{
    public int ServerID { get; set; }

    public abstract void OnEntityEnter(BaseEntity? entity);

    public abstract void OnEntityExit(BaseEntity? entity);

    /// <summary>The executions that each of its triggers has left; null for a thing that has none.</summary>
    public abstract List<int>? GetAllTriggerCount();
}
