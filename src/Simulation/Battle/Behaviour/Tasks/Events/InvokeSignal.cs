using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Events;

/// <summary>Tells all graphs of the world a name and some values.</summary>
public sealed class InvokeSignal : ActionTask
{
    public BoundParameter<string> Signal { get; } = new("");

    public List<AnyParameter> Values { get; } = [];

    protected override void OnExecute()
    {
        Graph.Ticker.InvokeSignal(Signal.Value, Values.ConvertAll(value => value.BoxedValue));
        EndAction();
    }
}
