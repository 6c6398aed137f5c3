namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Properties;

public enum PropertySetType
{
    Add = 0,
    Set = 1,

    /// <summary>Sets the maximum.</summary>
    SetMax = 2,
}
