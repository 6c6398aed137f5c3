using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Buffs;

/// <summary>Burns the owner, for as long and as hard as the row says.</summary>
public sealed class Buff22162 : DamageEverySecond
{
    private const int Row = 22162;

    protected override void OnBegin()
    {
        if (World.Tables.GetDataRow<DRBuff>(Row) is not { ParamList: [var damage, ..] } buff)
        {
            EndAction(false);
            return;
        }

        Begin(buff.Duration, damage);
        PlayEffect(OwnerEntity, buff, Origin);
    }
}
