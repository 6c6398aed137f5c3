using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Decorators;

/// <summary>Lets the tasks below act on another run or scene object, unless they name one themselves.</summary>
public sealed class Setter : BTDecorator
{
    /// <summary>The number of the run.</summary>
    public BoundParameter<int> NewAgentId { get; } = new();

    /// <summary>The scene object, for a graph on the stage.</summary>
    public AnyParameter NewAgent { get; } = new();

    /// <summary>Whether they act on their own run again, below another node of this kind.</summary>
    public bool RevertToOriginal { get; set; }

    protected override Status OnExecute(Connection child)
    {
        var outer = Graph.ActingAgent;
        var agent = new AgentRef(NewAgentId.Value, NewAgent.BoxedValue);
        Graph.ActingAgent = RevertToOriginal || agent == default ? Graph.OriginalAgent : agent;
        var status = child.Execute();
        Graph.ActingAgent = outer;
        return status;
    }
}
