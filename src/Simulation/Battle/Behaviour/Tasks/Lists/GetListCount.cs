using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Lists;

public sealed class GetListCount : ActionTask
{
    public ListParameter TargetList { get; } = new();

    public BoundParameter<int> SaveAs { get; } = new();

    protected override void OnExecute()
    {
        SaveAs.Value = TargetList.Value.Count;
        EndAction();
    }
}
