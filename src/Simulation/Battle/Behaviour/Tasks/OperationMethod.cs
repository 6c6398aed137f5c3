namespace Hexbond.Simulation.Battle.Behaviour.Tasks;

public enum OperationMethod
{
    Set = 0,
    Add = 1,
    Subtract = 2,
    Multiply = 3,
    Divide = 4,
}
