using Hexbond.Simulation.Battle.Behaviour.Tasks;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks;

/// <summary>
/// An action on units of the battle. It fails when its graph runs for nobody, so everything from
/// <see cref="OnBegin"/> on may count on both units.
/// </summary>
public abstract class BaseActionTask : ActionTask
{
    private bool _hasBegun;

    /// <summary>The unit that made the graph run, for example the one whose arrow gave the buff.</summary>
    protected BaseEntity CreatorEntity => Graph.GetCreatorEntity()!;

    /// <summary>The unit that the graph acts for, for example the one that holds the buff.</summary>
    protected BaseEntity OwnerEntity => Graph.GetOwnerEntity()!;

    protected sealed override void OnExecute()
    {
        _hasBegun = Graph.HasEntities();
        if (_hasBegun)
            OnBegin();
        else
            EndAction(false);
    }

    protected sealed override void OnStop(bool interrupted)
    {
        if (_hasBegun)
            OnEnd();
    }

    /// <summary>The task starts.</summary>
    protected virtual void OnBegin()
    {
    }

    /// <summary>The task has ended or was broken off. One that never began has nothing to take back.</summary>
    protected virtual void OnEnd()
    {
    }

    protected BaseEntity? FindEntity(int entityId) => World.EntitySystem!.GetEntity(entityId);
}
