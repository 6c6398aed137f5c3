namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Debugging;

/// <summary>Stands in for a question that is not written yet, and says no.</summary>
public sealed class DebugCondition : ConditionTask
{
    protected override bool OnCheck() => false;
}
