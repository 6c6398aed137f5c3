using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Lists;

public sealed class ClearList : ActionTask
{
    public ListParameter TargetList { get; } = new();

    protected override void OnExecute()
    {
        TargetList.Value.Clear();
        EndAction();
    }
}
