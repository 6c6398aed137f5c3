using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Composites;

/// <summary>Runs its children one after the other until one fails.</summary>
public sealed class Sequencer() : OrderedComposite(Status.Failure);
