using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Decorators;

/// <summary>Of the children behind guards with the same token, only one runs at a time.</summary>
public sealed class Guard : BTDecorator
{
    private bool _isGuarding;

    public enum GuardMode
    {
        ReturnFailure = 0,
        WaitUntilReleased = 1,
    }

    /// <summary>Without a token it guards nothing.</summary>
    public BoundParameter<string> Token { get; } = new("");

    /// <summary>What it does while another guard holds the token.</summary>
    public GuardMode IfGuarded { get; set; }

    protected internal override void OnGraphStarted() => Graph.Agent.Guards.Add(this);

    protected internal override void OnGraphStoped() => Graph.Agent.Guards.Remove(this);

    protected override Status OnExecute(Connection child)
    {
        if (IsGuardedByOther())
            return IfGuarded == GuardMode.ReturnFailure ? Status.Failure : Status.Running;
        var status = child.Execute();
        _isGuarding = status == Status.Running;
        return status;
    }

    protected override void OnReset() => _isGuarding = false;

    private bool IsGuardedByOther()
    {
        foreach (var other in Graph.Agent.Guards)
        {
            if (other != this && other._isGuarding && other.Token.Value == Token.Value && Token.Value != "")
                return true;
        }

        return false;
    }
}
