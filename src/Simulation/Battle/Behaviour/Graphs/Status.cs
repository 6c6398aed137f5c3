namespace Hexbond.Simulation.Battle.Behaviour.Graphs;

/// <summary>What came of running a node or a task.</summary>
public enum Status
{
    Failure = 0,
    Success = 1,

    /// <summary>Not done yet: run it again in the next update.</summary>
    Running = 2,

    /// <summary>Not started, or reset.</summary>
    Resting = 3,

    /// <summary>Broken off by an exception, which stands in the log.</summary>
    Error = 4,

    /// <summary>Takes no part: neither a success nor a failure for its parent.</summary>
    Optional = 5,
}
