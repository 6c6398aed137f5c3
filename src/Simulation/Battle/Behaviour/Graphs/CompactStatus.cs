namespace Hexbond.Simulation.Battle.Behaviour.Graphs;

/// <summary>The two ways in which something ends, as a designer chooses between them.</summary>
public enum CompactStatus
{
    Failure = 0,
    Success = 1,
}
