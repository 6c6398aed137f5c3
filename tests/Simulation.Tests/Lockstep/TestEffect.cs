using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Tests.Lockstep;

internal sealed class TestEffect : EffectEntity
{
    public override Type[] GetEntityComps() => [];
}
