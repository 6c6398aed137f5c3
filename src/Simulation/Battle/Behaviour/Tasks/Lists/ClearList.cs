using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Lists;

public sealed class ClearList : ActionTask
{
    public BoundParameter<List<BaseEntity>> TargetList { get; } = new([]);

    protected override void OnExecute()
    {
        TargetList.Value.Clear();
        EndAction();
    }
}
