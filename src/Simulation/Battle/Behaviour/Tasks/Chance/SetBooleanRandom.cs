using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Chance;

public sealed class SetBooleanRandom : ActionTask
{
    public BoundParameter<bool> BoolVariable { get; } = new();

    protected override void OnExecute()
    {
        BoolVariable.Value = World.Random.Next(0, 2) == 1;
        EndAction();
    }
}
