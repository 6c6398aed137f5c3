namespace Hexbond.Simulation.Battle.Board;

public enum MapShape
{
    Rectangle = 0,
    Hexagon = 1,
    Parrallelogram = 2,
    Triangle = 3,
}
