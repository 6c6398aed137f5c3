using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Teams;

namespace Hexbond.Simulation.Lockstep.Entities;

public sealed partial class EntitySystem
{
    /// <summary>The first living entity of this kind.</summary>
    public BaseEntity? GetEntityByEntityID(int entityID)
    {
        foreach (var entity in _entities.Places)
        {
            if (entity is { IsSurvival: true } && entity.EntityId == entityID)
                return entity;
        }

        return null;
    }

    /// <summary>The first living entity that takes <paramref name="self"/> for an enemy.</summary>
    public BaseEntity? FindTarget(BaseEntity self) => FindFirst(self, IsEnemy);

    /// <summary>The first living entity that takes <paramref name="self"/> for a friend; it may be itself.</summary>
    public BaseEntity? FindFriend(BaseEntity self) => FindFirst(self, IsFriend);

    /// <summary>
    /// Fills the caller's list with the living heroes that take <paramref name="self"/> for an enemy.
    /// </summary>
    public void FindAllTarget(BaseEntity self, List<HeroEntity> found) => FindHeroes(self, IsEnemy, found);

    /// <summary>The same with those that take it for a friend; it is among them while it lives.</summary>
    public void FindAllFriend(BaseEntity self, List<HeroEntity> found) => FindHeroes(self, IsFriend, found);

    /// <summary>
    /// Fills the caller's list with everything that takes it for an enemy, dying ones and bullets too.
    /// </summary>
    public void GetAllTargetEnemyEntity(BaseEntity self, List<BaseEntity> found) => FindAll(self, IsEnemy, found);

    /// <summary>
    /// Fills the caller's list with everything that takes it for a friend, dying ones and bullets too.
    /// </summary>
    public void GetAllTargetFriendEntity(BaseEntity self, List<BaseEntity> found) => FindAll(self, IsFriend, found);

    /// <summary>The living effects that follow an entity; with a list, only those of these table rows.</summary>
    public List<EffectEntity> GetFrozenEntities(BaseEntity parent, List<int>? frozenEffects = null)
    {
        var found = new List<EffectEntity>();
        foreach (var entity in _entities.Places)
        {
            if (entity is EffectEntity { IsSurvival: true } effect
                && effect.FollowParent?.Id == parent.Id
                && (frozenEffects is null || frozenEffects.Contains(effect.EntityId)))
            {
                found.Add(effect);
            }
        }

        return found;
    }

    /// <summary>The living units of both sides together.</summary>
    public int CalcCountEntitysByFaction()
    {
        var count = 0;
        foreach (var hero in _allHeroEntityList)
        {
            if (hero.IsSurvival)
                count++;
        }

        return count;
    }

    /// <summary>
    /// The side that has nobody left, or None while both fight. Ghosts don't count, and of two fallen sides it is the
    /// opponent.
    /// </summary>
    public FactionEnum CheckCanNextRound()
    {
        var (opponents, players) = (0, 0);
        foreach (var hero in _allHeroEntityList)
        {
            if (!hero.IsSurvival || hero is GhostHeroEntity)
                continue;
            if (hero.Faction == FactionEnum.Opponent)
                opponents++;
            else
                players++;
        }

        if (opponents == 0)
            return FactionEnum.Opponent;
        return players == 0 ? FactionEnum.Player : FactionEnum.None;
    }

    private static bool IsEnemy(BaseEntity entity, BaseEntity self) =>
        entity.GetComponent<TeamComponent>()?.IsEnemy(self) ?? false;

    private static bool IsFriend(BaseEntity entity, BaseEntity self) =>
        entity.GetComponent<TeamComponent>()?.IsFriend(self) ?? false;

    private BaseEntity? FindFirst(BaseEntity self, Func<BaseEntity, BaseEntity, bool> takesFor)
    {
        foreach (var entity in _allExecuteEntityList)
        {
            if (entity.IsSurvival && takesFor(entity, self))
                return entity;
        }

        return null;
    }

    private void FindHeroes(BaseEntity self, Func<BaseEntity, BaseEntity, bool> takesFor, List<HeroEntity> found)
    {
        found.Clear();
        foreach (var hero in _allHeroEntityList)
        {
            if (hero.IsSurvival && takesFor(hero, self))
                found.Add(hero);
        }
    }

    private void FindAll(BaseEntity self, Func<BaseEntity, BaseEntity, bool> takesFor, List<BaseEntity> found)
    {
        found.Clear();
        foreach (var entity in _allExecuteEntityList)
        {
            if (takesFor(entity, self))
                found.Add(entity);
        }
    }
}
