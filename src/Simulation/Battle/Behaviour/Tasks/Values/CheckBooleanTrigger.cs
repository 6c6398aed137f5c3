using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Values;

/// <summary>Says yes once when the trigger is set, and takes it back.</summary>
public sealed class CheckBooleanTrigger : ConditionTask
{
    public BoundParameter<bool> Trigger { get; } = new();

    protected override bool OnCheck()
    {
        var isSet = Trigger.Value;
        Trigger.Value = false;
        return isSet;
    }
}
