using Hexbond.Simulation.Battle.Units.Heroes;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Levels;

/// <summary>
/// Reads the level of a buff that the <see cref="BaseActionTask.CreatorEntity"/> holds. If this unit isn't a hero,
/// nothing is read.
/// </summary>
public sealed class CalcOtherBuffLevel : BuffLevelAction
{
    protected override void OnBegin()
    {
        if (CreatorEntity is HeroEntity)
            Read(CreatorEntity, BuffData.Value?.Id ?? 0);
        else
            EndAction();
    }
}
