using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Events;

/// <summary>Says yes once when the event has come.</summary>
public sealed class CheckEvent : ConditionTask
{
    public BoundParameter<string> EventName { get; } = new("");

    // An event that nobody asked for is forgotten with the next frame.
    public override bool WaitsForFrame => true;

    protected override void OnEnable() => Graph.Agent.CustomEvent += Hear;

    protected override void OnDisable() => Graph.Agent.CustomEvent -= Hear;

    protected override bool OnCheck() => false;

    private void Hear(string eventName)
    {
        if (string.Equals(eventName, EventName.Value, StringComparison.OrdinalIgnoreCase))
            YieldReturn(true);
    }
}
