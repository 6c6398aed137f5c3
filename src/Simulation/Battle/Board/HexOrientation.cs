namespace Hexbond.Simulation.Battle.Board;

public enum HexOrientation
{
    Pointy = 0,
    Flat = 1,
}
