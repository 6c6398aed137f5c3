using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees;

/// <summary>A node of a behaviour tree.</summary>
public abstract class BTNode : Node;
