using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Composites;

/// <summary>Chooses by an event, which can count for as long as the chosen child runs.</summary>
public sealed class EventBinarySelector : BinarySelector
{
    /// <summary>Whether an event counts until the chosen child is done, and not only once.</summary>
    public bool IsAsync { get; set; }

    protected override Status OnExecute()
    {
        var status = base.OnExecute();
        if (IsAsync && status is Status.Success or Status.Failure)
            Condition!.RefreshIndex();
        return status;
    }

    protected override bool Ask(ConditionTask condition) => condition.EventCheck(IsAsync);
}
