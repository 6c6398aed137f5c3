using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Values;

public sealed class SetBoolean : ActionTask
{
    public enum BoolSetModes
    {
        False = 0,
        True = 1,
        Toggle = 2,
    }

    public BoundParameter<bool> BoolVariable { get; } = new();

    public BoolSetModes SetTo { get; set; } = BoolSetModes.True;

    protected override void OnExecute()
    {
        BoolVariable.Value = SetTo == BoolSetModes.Toggle ? !BoolVariable.Value : SetTo == BoolSetModes.True;
        EndAction();
    }
}
