namespace Hexbond.Simulation.Battle.Board;

/// <summary>A tile of the hex board.</summary>
public sealed class HexTile;
