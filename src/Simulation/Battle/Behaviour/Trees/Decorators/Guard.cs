using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Decorators;

/// <summary>Of the children behind guards with the same token, only one runs at a time for an agent.</summary>
public sealed class Guard : BTDecorator
{
    private AgentRef _agent;

    public enum GuardMode
    {
        ReturnFailure = 0,
        WaitUntilReleased = 1,
    }

    /// <summary>Without a token it guards nothing.</summary>
    public BoundParameter<string> Token { get; } = new("");

    /// <summary>What it does while another guard holds the token.</summary>
    public GuardMode IfGuarded { get; set; }

    protected override Status OnExecute(Connection child)
    {
        _agent = Graph.ActingAgent.Resolve(Graph);
        if (IsGuardedByOther())
            return IfGuarded == GuardMode.ReturnFailure ? Status.Failure : Status.Running;

        var status = child.Execute();
        Release();
        if (status == Status.Running && Graph.IsRunning)
            Graph.Ticker.Guards.Add(this);
        return status;
    }

    protected override void OnReset() => Release();

    private void Release() => Graph.Ticker.Guards.Remove(this);

    private bool IsGuardedByOther()
    {
        foreach (var other in Graph.Ticker.Guards)
        {
            if (other != this && other.HoldsFor(_agent) && other.Token.Value == Token.Value && Token.Value != "")
                return true;
        }

        return false;
    }

    // It guards the graph's own agent, too, when a setter lets it act on another.
    private bool HoldsFor(AgentRef agent) => agent == _agent || agent == Graph.OriginalAgent.Resolve(Graph);
}
