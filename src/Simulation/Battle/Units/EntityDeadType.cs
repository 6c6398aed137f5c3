namespace Hexbond.Simulation.Battle.Units;

public enum EntityDeadType
{
    Dead = 0,
    Recovery = 1,
}
