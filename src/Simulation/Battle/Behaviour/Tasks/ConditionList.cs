namespace Hexbond.Simulation.Battle.Behaviour.Tasks;

/// <summary>Several conditions that count as one. Those that are switched off have no say.</summary>
public sealed class ConditionList : ConditionTask
{
    public enum ConditionsCheckMode
    {
        AllTrueRequired = 0,
        AnyTrueSuffice = 1,
    }

    public ConditionsCheckMode CheckMode { get; set; }

    public List<ConditionTask> Conditions { get; } = [];

    public override bool WaitsForFrame => Conditions.Exists(condition => condition.WaitsForFrame);

    protected override void OnEnable()
    {
        foreach (var condition in Conditions)
            condition.Enable();
    }

    protected override void OnDisable()
    {
        foreach (var condition in Conditions)
            condition.Disable();
    }

    protected override void OnGraphStop()
    {
        foreach (var condition in Conditions)
            condition.OnGraphStopLogic();
    }

    protected override bool OnCheck()
    {
        // The first answer that decides ends the asking.
        var decisive = CheckMode == ConditionsCheckMode.AnyTrueSuffice;
        var hasAsked = false;
        foreach (var condition in Conditions)
        {
            if (condition.IsDisabled)
                continue;
            hasAsked = true;
            if (condition.Check() == decisive)
                return decisive;
        }

        return !decisive || !hasAsked;
    }
}
