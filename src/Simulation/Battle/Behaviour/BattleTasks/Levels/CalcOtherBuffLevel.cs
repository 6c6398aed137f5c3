namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Levels;

/// <summary>Reads the level of a buff that the creator holds.</summary>
public sealed class CalcOtherBuffLevel : BuffLevelAction
{
    protected override void OnBegin() => Read(CreatorEntity, BuffData.Value?.Id ?? 0);
}
