using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Finding;

/// <summary>Names the owner to the tasks that work on any unit.</summary>
public sealed class GetSelfEntityID : BaseActionTask
{
    public BoundParameter<int> TargetID { get; } = new();

    protected override void OnBegin()
    {
        TargetID.Value = OwnerEntity.Id;
        EndAction();
    }
}
