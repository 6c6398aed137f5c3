using Hexbond.Simulation.Battle.LineUps;
using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Teams;
using Hexbond.Simulation.Data.Rows;
using Hexbond.Simulation.Lockstep;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Buffs;

/// <summary>Gives units their buffs: single ones, and at the start of a round those of the fetters.</summary>
public sealed class BuffSystem : BaseSystem
{
    private const int OneLayer = 1;

    private MatchFlow Flow =>
        World.GetSystem<MatchFlow>() ?? throw new InvalidOperationException("Nobody has a line-up.");

    /// <summary>
    /// Gives a buff, which begins with the next logic step, or more layers of one that the target has already.
    /// </summary>
    /// <returns>The id of the buff's entity, or -1 if there is no such buff or the target can't hold any.</returns>
    public int CreateBuff(int buffConfigId, BaseEntity? start, BaseEntity? target, int layer, int level)
    {
        if (start is null
            || layer == 0
            || target?.GetComponent<EntityBuffComponent>() is not { } buffs
            || World.Tables.GetDataRow<DRBuff>(buffConfigId) is not { } row)
        {
            return -1;
        }

        var data = TypedPool.Acquire<BuffTempData>();
        data.Start = start;
        data.Target = target;
        data.BuffConfig = row;
        data.Layer = layer;
        data.Level = level;
        return buffs.CreateBuff(data);
    }

    /// <summary>Tells the holder of its new buff, if it lives and can hold any.</summary>
    public void RegisterBuff(BaseBuffEntity buffEntity, BaseEntity? holderEntity)
    {
        if (holderEntity is { IsSurvival: true })
            holderEntity.GetComponent<EntityBuffComponent>()?.AddBuff(buffEntity);
    }

    /// <summary>Lets the holder forget this buff, and not another of its row. The buff's tree goes on.</summary>
    public void RemoveEntityBuff(int targetId, int buffConfigId, int buffEntityId) => World.EntitySystem!
        .GetEntity(targetId)?.GetComponent<EntityBuffComponent>()?.RemoveBuff(buffConfigId, buffEntityId);

    /// <summary>Gives the living heroes of each side the buffs of the fetters that several of them have.</summary>
    public void SetRoundFetter()
    {
        var heroes = World.EntitySystem!.GetAllHeroEntity().Where(hero => hero.IsSurvival).ToList();
        if (heroes.Count == 0)
            return;
        var sides = heroes.ToLookup(heroes[0].GetComponent<TeamComponent>()!.IsEnemy);
        SetFetters([.. sides[false]]);
        SetFetters([.. sides[true]]);
    }

    /// <summary>The fetters of the own heroes in the round with this index, in the order in which they come.</summary>
    public List<FetterInfo> GetSelfFetter(int round) => CountFetters(Flow.SelfLineUp.GetRoundList(round));

    /// <summary>The same for the other side.</summary>
    public List<FetterInfo> GetOtherFetter(int round) => CountFetters(Flow.OtherLineUp.GetRoundList(round));

    /// <summary>The fetters of the whole own line-up.</summary>
    public List<FetterInfo> GetAllFetter() => CountFetters(Flow.SelfLineUp);

    private List<FetterInfo> CountFetters(IEnumerable<TeamMember> members) => [.. members.GetFetters(World.Tables)];

    private void SetFetters(List<HeroEntity> side)
    {
        foreach (var (fetter, members) in FindSharedFetters(side))
        {
            var info = new FetterInfo(World.Tables.RequireDataRow<DRFetter>(fetter), members.Count);
            var level = info.CalcFetterLevel();
            if (level == 0)
                continue;
            foreach (var member in members)
            {
                foreach (var buff in info.Fetter.Buffs)
                    CreateBuff(buff, member, member, OneLayer, level - 1);
            }
        }
    }

    // In the order in which pairs of heroes share them, since the order of the buffs decides the battle, too.
    private static OrderedDictionary<int, List<HeroEntity>> FindSharedFetters(List<HeroEntity> side)
    {
        var shared = new OrderedDictionary<int, List<HeroEntity>>();
        for (var i = 0; i < side.Count; i++)
        {
            for (var j = i + 1; j < side.Count; j++)
            {
                foreach (var fetter in side[i].DrHero.Fetter.Intersect(side[j].DrHero.Fetter))
                    shared.TryAdd(fetter, side.FindAll(hero => hero.DrHero.Fetter.Contains(fetter)));
            }
        }

        return shared;
    }
}
