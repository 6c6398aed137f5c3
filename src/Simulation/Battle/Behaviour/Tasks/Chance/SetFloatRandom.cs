using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Math;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Chance;

public sealed class SetFloatRandom : ActionTask
{
    public BoundParameter<F64> MinValue { get; } = new();

    public BoundParameter<F64> MaxValue { get; } = new();

    public BoundParameter<F64> FloatVariable { get; } = new();

    protected override void OnExecute()
    {
        FloatVariable.Value = World.Random.NextF64(MinValue.Value, MaxValue.Value);
        EndAction();
    }
}
