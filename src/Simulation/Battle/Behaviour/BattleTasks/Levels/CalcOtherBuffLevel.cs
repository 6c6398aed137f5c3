using Hexbond.Simulation.Battle.Units.Heroes;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Levels;

/// <summary>Reads the level of a buff that the creator holds, if that is a hero.</summary>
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
