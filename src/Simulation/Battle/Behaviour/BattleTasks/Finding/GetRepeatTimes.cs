using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Finding;

/// <summary>Counts the units of a list, for a repeater that takes them out one by one.</summary>
public sealed class GetRepeatTimes : BaseActionTask
{
    public BoundParameter<List<BaseEntity>> TargetList { get; } = new([]);

    public BoundParameter<int> ReturnTime { get; } = new();

    protected override void OnBegin()
    {
        ReturnTime.Value = TargetList.Value.Count;
        EndAction();
    }
}
