namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Properties;

public enum PropertyValueType
{
    Int = 0,
    F64 = 1,
}
