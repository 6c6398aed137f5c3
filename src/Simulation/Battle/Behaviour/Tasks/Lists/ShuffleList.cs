using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Lists;

public sealed class ShuffleList : ActionTask
{
    public ListParameter TargetList { get; } = new();

    protected override void OnExecute()
    {
        World.Random.Shuffle(TargetList.Value);
        EndAction();
    }
}
