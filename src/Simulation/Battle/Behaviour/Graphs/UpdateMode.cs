namespace Hexbond.Simulation.Battle.Behaviour.Graphs;

/// <summary>What moves a graph on.</summary>
public enum UpdateMode
{
    /// <summary>A logic step; on the stage, a frame.</summary>
    NormalUpdate = 0,

    /// <summary>The end of a frame of the stage.</summary>
    LateUpdate = 1,

    /// <summary>A step of the stage's physics.</summary>
    FixedUpdate = 2,

    /// <summary>Whoever has started it.</summary>
    Manual = 3,
}
