using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Lists;

public sealed class ShuffleList : ActionTask
{
    public BoundParameter<List<BaseEntity>> TargetList { get; } = new([]);

    protected override void OnExecute()
    {
        World.Random.Shuffle(TargetList.Value);
        EndAction();
    }
}
