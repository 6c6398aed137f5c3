namespace Hexbond.Simulation.Battle.Behaviour.Graphs;

/// <summary>Leads from a node to one that follows it.</summary>
public class Connection(Node target)
{
    public Node Target { get; } = target;

    public bool IsActive { get; set; } = true;

    public Status Status { get; protected set; } = Status.Resting;

    public Status Execute() => IsActive ? Status = Target.Execute() : Status.Optional;

    public void Reset(bool recursively = true)
    {
        if (Status == Status.Resting)
            return;
        Status = Status.Resting;
        if (recursively)
            Target.Reset();
    }
}
