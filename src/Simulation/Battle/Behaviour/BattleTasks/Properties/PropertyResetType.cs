namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Properties;

public enum PropertyResetType
{
    ReMax = 0,
    ReInit = 1,
}
