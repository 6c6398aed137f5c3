using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Decorators;

/// <summary>Of the children behind guards with the same token, only one runs at a time for an agent.</summary>
public sealed class Guard : BTDecorator
{
    // The agent whose token it holds just now.
    private GraphOwner? _guarded;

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
        var agent = Graph.ActingAgent.FindOwner(Graph) ?? Graph.Agent;
        if (IsGuardedByOther(agent))
            return IfGuarded == GuardMode.ReturnFailure ? Status.Failure : Status.Running;
        var status = child.Execute();
        Hold(status == Status.Running && Graph.IsRunning ? agent : null);
        return status;
    }

    protected override void OnReset() => Hold(null);

    private void Hold(GraphOwner? agent)
    {
        if (agent == _guarded)
            return;

        _guarded?.Guards.Remove(this);
        _guarded = agent;
        agent?.Guards.Add(this);
    }

    private bool IsGuardedByOther(GraphOwner agent)
    {
        foreach (var other in agent.Guards)
        {
            if (other != this && other.Token.Value == Token.Value && Token.Value != "")
                return true;
        }

        return false;
    }
}
