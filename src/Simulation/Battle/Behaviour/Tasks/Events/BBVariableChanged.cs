using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Events;

/// <summary>Says yes once when the variable has changed.</summary>
public sealed class BBVariableChanged : ConditionTask
{
    public AnyParameter TargetVariable { get; } = new();

    // A change that nobody asked for is forgotten with the next frame.
    public override bool WaitsForFrame => true;

    protected override void OnEnable()
    {
        if (TargetVariable.Variable is { } variable)
            variable.ValueChanged += Hear;
    }

    protected override void OnDisable()
    {
        if (TargetVariable.Variable is { } variable)
            variable.ValueChanged -= Hear;
    }

    protected override bool OnCheck() => false;

    private void Hear() => YieldReturn(true);
}
