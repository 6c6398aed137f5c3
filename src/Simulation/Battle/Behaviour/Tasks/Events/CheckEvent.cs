using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Events;

/// <summary>Says yes once when the event has come to its agent.</summary>
public sealed class CheckEvent : ConditionTask
{
    private IEventRouter? _router;

    public BoundParameter<string> EventName { get; } = new("");

    /// <summary>Gets the value that the event carries.</summary>
    public AnyParameter SaveEventValue { get; } = new();

    // An event that nobody asked for is forgotten with the next frame.
    public override bool WaitsForFrame => true;

    protected override void OnEnable()
    {
        _router = Router;
        _router?.OnCustomEvent += Hear;
    }

    protected override void OnDisable() => _router?.OnCustomEvent -= Hear;

    protected override bool OnCheck() => false;

    private void Hear(GraphEvent graphEvent)
    {
        // The owner of a run that has ended may serve another by now.
        if (_router != Router || !graphEvent.Name.Equals(EventName.Value, StringComparison.OrdinalIgnoreCase))
            return;

        SaveEventValue.BoxedValue = graphEvent.Value;
        YieldReturn(true);
    }
}
