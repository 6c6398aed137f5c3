using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Properties;

/// <summary>Sets a value of a unit back, to its maximum or to what it was in the beginning.</summary>
public sealed class ResetProperty : BaseActionTask
{
    public BoundParameter<int> TargetId { get; } = new();

    public BoundParameter<string> PropertyKey { get; } = new("");

    public PropertyResetType ResetType { get; set; }

    protected override void OnBegin()
    {
        FindEntity(TargetId.Value)?.ResetProperty(PropertyKey.Value, toMax: ResetType == PropertyResetType.ReMax);
        EndAction();
    }
}

public enum PropertyResetType
{
    ReMax = 0,
    ReInit = 1,
}
