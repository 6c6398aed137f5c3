using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Decorators;

/// <summary>Lets the tasks below act on another run, unless they name one themselves.</summary>
public sealed class Setter : BTDecorator
{
    /// <summary>The number of the run.</summary>
    public BoundParameter<int> NewAgentId { get; } = new();

    /// <summary>Whether they act on their own run again, below another node of this kind.</summary>
    public bool RevertToOriginal { get; set; }

    protected override Status OnExecute(Connection child)
    {
        var outer = Graph.ActingAgentId;
        Graph.ActingAgentId = RevertToOriginal ? 0 : NewAgentId.Value;
        var status = child.Execute();
        Graph.ActingAgentId = outer;
        return status;
    }
}
