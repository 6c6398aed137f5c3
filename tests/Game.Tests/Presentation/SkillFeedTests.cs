using Hexbond.Engine.Graphics;
using Hexbond.Game.Presentation.Bars;
using Hexbond.Game.Presentation.Views;
using Hexbond.Rounds;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Units.Bullets;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Teams;
using Hexbond.Simulation.Data.Rows;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Tests.Presentation;

public sealed class SkillFeedTests : IDisposable
{
    private static readonly int[] Players = [1206, 1219, 20012];
    private static readonly int[] Opponents = [1208, 20007, 20013];

    private readonly Watcher _watcher = new();

    private HPWindow Window => _watcher.Client.GameEntry.UI.FindWindow<HPWindow>()!;

    public void Dispose() => _watcher.Dispose();

    [Theory]
    [InlineData(FactionEnum.Player)]
    [InlineData(FactionEnum.Opponent)]
    public void EverySkillIsToldAtItsSidesEdgeWithAllWhomItHits(FactionEnum self)
    {
        var happened = new SkillHits();
        var unwatched = new SampleRound(1, Players, Opponents).Begin(happened);
        var watched = _watcher.Begin(Players, Opponents);
        watched.Round.SelfFaction = self;
        while (watched.Round.Loser == FactionEnum.None)
        {
            unwatched.Step();
            _watcher.Play(watched, 1);
            foreach (var (casterID, targetID) in happened.OfLastStep)
            {
                var caster = watched.GetAllHeroEntity().Single(hero => hero.Id == casterID);
                var target = watched.GetAllHeroEntity().Single(hero => hero.Id == targetID);
                var feed = caster.Faction == self ? Window.OwnFeed : Window.OtherFeed;
                var call = Assert.Single(feed.Calls, call => call.Hero == caster);
                Assert.Equal(SkillName(caster), call.SkillName.Content);
                Assert.Contains(
                    call.Targets, badge => badge.Owner.ActiveInHierarchy && badge.Head.Sprite == HeadOf(target));
                if (target.IsSurvival)
                    Assert.NotNull(target.GetView<HeroEntityView>()!.Owner.Get<MeshView>()!.Halo);
            }

            happened.OfLastStep.Clear();
        }

        Assert.InRange(happened.Count, 10, 100);
        _watcher.Client.Wait(3);
        Assert.All(Window.OwnFeed.Calls.Concat(Window.OtherFeed.Calls), call => Assert.Null(call.Hero));
    }

    [Fact]
    public void AHitThatComesLateIsToldWithItsSkill()
    {
        var heroes = _watcher.Begin(Players, Opponents).GetAllHeroEntity();
        var feed = Window.OwnFeed;
        feed.Show(heroes[0], "Hedgerow");
        _watcher.Client.Wait(3);
        feed.AddTarget(heroes[0], "Hedgerow", heroes[^1], isOwn: false);

        var call = Assert.Single(feed.Calls, call => call.Hero == heroes[0]);
        Assert.Equal("Hedgerow", call.SkillName.Content);
        Assert.Same(HeadOf(heroes[^1]), call.Targets[0].Head.Sprite);
    }

    private string SkillName(HeroEntity hero) => _watcher.Client.GameEntry.Language.LOC_CONTENT(
        hero.World.Tables.RequireDataRow<DRSkill>(hero.DrHero.Skill[1]).SkillDesID1);

    private object? HeadOf(HeroEntity hero) =>
        _watcher.Client.GameEntry.Resource.GetSpriteAsync($"HeadIcon/{hero.DrHero.SpritePath}_h.png");

    private sealed class SkillHits : IBattleListener
    {
        public List<(int Caster, int Target)> OfLastStep { get; } = [];
        public int Count { get; private set; }

        public void EntityHit(BaseEntity entity, BaseBulletEntity bullet)
        {
            if (bullet.DrBulletData is not { IsSkill: true, FixedDamge: 0 })
                return;
            OfLastStep.Add((bullet.OwnerEntity.Id, entity.Id));
            Count++;
        }
    }
}
