namespace Hexbond.Simulation.Battle.Behaviour.Reading;

/// <summary>A graph's file is wrong. The message tells its author where and why.</summary>
public sealed class GraphException(string file, string node, string fault)
    : Exception($"{file}, {node}: {fault}");
