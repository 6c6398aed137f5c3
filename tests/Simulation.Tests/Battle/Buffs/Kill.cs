using Hexbond.Simulation.Battle.Behaviour.BattleTasks;

namespace Hexbond.Simulation.Tests.Battle.Buffs;

/// <summary>Kills the unit that its tree runs for.</summary>
internal sealed class Kill : BaseActionTask
{
    protected override void OnBegin() => OwnerEntity.DoEntityDead();
}
