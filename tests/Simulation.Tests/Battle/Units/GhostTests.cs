using Hexbond.Simulation.Battle.LineUps;
using Hexbond.Simulation.Battle.Units.Bullets;
using Hexbond.Simulation.Battle.Units.Combat;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Teams;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Tests.Battle.Units;

public class GhostTests
{
    private readonly Duel _duel = new();

    private IReadOnlyList<BaseEntity> Entities => _duel.World.EntitySystem!.GetAllEntities();

    [Fact]
    public void AGhostLivesForEightSecondsAndItsFriendFiresWhatItLeaves()
    {
        var ghost = MakeGhost();
        Assert.Equal(300, ghost.GetComponent<HPComponent>()!.GetCurHp());
        var steps = 0;
        for (; ghost.IsSurvival; steps++)
            _duel.Wait();
        Assert.InRange(steps, 80, 81);

        _duel.Wait(2);
        var bullet = Assert.Single(Entities.OfType<BulletEntity>());
        Assert.Same(_duel.Own, bullet.OwnerEntity);
        Assert.Equal(ghost.transform.position.x.Double, bullet.transform.position.x.Double, 0.01);
    }

    [Fact]
    public void AGhostWithoutARealFriendHasLostTheRoundAndLeavesNothing()
    {
        var ghost = MakeGhost();
        MakeGhost();
        _duel.Own.DoEntityDead();
        _duel.World.Step();
        Assert.Equal(FactionEnum.Player, _duel.World.Round.Loser);
        ghost.DoEntityDead();
        _duel.Wait(2);
        Assert.Empty(Entities.OfType<BulletEntity>());
    }

    [Fact]
    public void AGhostWithoutExtraDataLeavesNothing()
    {
        var plain = (HeroEntityData)_duel.Own.CustomData!;
        var ghost = _duel.World.Round.CreateGhostHero(plain);
        ghost.DoEntityDead();
        _duel.Wait();

        // No request for a bullet has taken an id in between.
        Assert.Equal(ghost.Id - 1, MakeGhost().Id);
    }

    private GhostHeroEntity MakeGhost()
    {
        _duel.World.Round.CreateHeroByBuff(
            _duel.Own.GetHeroTilePos()!, Duel.Ironpot, hp: 300, ownerEntity: _duel.Own, bulletId: Duel.Skill);
        return (GhostHeroEntity)Entities[^1];
    }
}
