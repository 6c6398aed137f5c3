namespace Hexbond.Simulation.Battle;

public enum GameType
{
    SinglePlayer = 0,
    Online = 1,
}
