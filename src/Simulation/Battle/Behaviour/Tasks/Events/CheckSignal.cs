using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Events;

/// <summary>Says yes once when the signal has come.</summary>
public sealed class CheckSignal : ConditionTask
{
    public BoundParameter<string> Signal { get; } = new("");

    /// <summary>The variables that get the signal's values, in their order.</summary>
    public List<AnyParameter> SaveAs { get; } = [];

    // A signal that nobody asked for is forgotten with the next frame.
    public override bool WaitsForFrame => true;

    protected override void OnEnable() => Graph.Ticker.OnSignal += Hear;

    protected override void OnDisable() => Graph.Ticker.OnSignal -= Hear;

    protected override bool OnCheck() => false;

    private void Hear(string name, IReadOnlyList<object?> values)
    {
        if (name != Signal.Value)
            return;

        foreach (var (parameter, value) in SaveAs.Zip(values))
            parameter.BoxedValue = value;

        YieldReturn(true);
    }
}
