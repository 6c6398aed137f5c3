using System.Numerics;
using Hexbond.Engine.UI;
using Hexbond.Game.Presentation.Bars;
using Hexbond.Game.Presentation.BindPoints;
using Hexbond.Rounds;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Listening;
using Hexbond.Simulation.Battle.Units.Combat;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Properties;
using Hexbond.Simulation.Battle.Units.Teams;

namespace Hexbond.Game.Tests.Presentation;

public sealed class HPBarTests : IDisposable
{
    private readonly Watcher _watcher = new();
    private readonly RoundWorld _world;

    public HPBarTests()
    {
        _world = _watcher.Begin([1206, 1207], [1208, 1209]);
        _watcher.Show(_world);
    }

    private HeroEntity Enemy => _world.GetAllHeroEntity()[2];

    private DamageTextRoot[] Numbers =>
        [.. _watcher.Host.Scenes.FindAll<DamageTextRoot>().Where(text => text.Owner.Get<CanvasGroup>()!.Alpha > 0)];

    public static float Health(HeroEntity hero) =>
        hero.GetProperty(HeroProperty.Hp).AsFloat() / hero.GetPropertyMax(HeroProperty.Hp).AsFloat();

    public void Dispose() => _watcher.Dispose();

    [Fact]
    public void ThroughAWholeRoundEachLivingHeroHasItsHealthOverItsHeadInItsSidesColor()
    {
        var lowest = 1f;
        while (_world.Round.Loser == FactionEnum.None)
        {
            _watcher.Play(_world, 1);
            HeroEntity[] living = [.. _world.GetAllHeroEntity().Where(hero => hero.IsSurvival)];
            Assert.Equal(living.Length, _watcher.Bars.Count);
            foreach (var hero in living)
            {
                var bar = BarOver(hero);
                var sprite = hero.Faction == FactionEnum.Player ? "HP/Green.png" : "HP/Red.png";
                Assert.Equal(Health(hero), bar.ImgPrg.FillAmount, 0.001);
                Assert.Same(_watcher.Client.GameEntry.Resource.GetSpriteAsync(sprite), bar.ImgPrg.Sprite);
                lowest = MathF.Min(lowest, bar.ImgPrg.FillAmount);
            }
        }

        Assert.InRange(lowest, 0, 0.3);
    }

    [Fact]
    public void TheFirstFrameAlreadyHasEachBarOverItsHead()
    {
        using var watcher = new Watcher();
        watcher.Begin([1206, 1207], [1208, 1209]);
        var first = watcher.Bars.ConvertAll(bar => bar.Transform.LocalPosition);
        watcher.Client.Step();
        Assert.Equal(first, watcher.Bars.ConvertAll(bar => bar.Transform.LocalPosition));
    }

    [Fact]
    public void ABarShowsOneNumberAFrameAndDropsThoseThatWaitWhenItGoes()
    {
        foreach (var damage in new[] { 11, 0, 22, 33 })
            Enemy.GetComponent<HPComponent>()!.ADReduceHP(damage, attacker: null, isCrit: false);
        _watcher.Client.Step();
        Assert.Equal(["11"], Numbers.Select(text => text.Txt.Content));
        _watcher.Client.Step();
        Assert.Equal(["11", "22"], Numbers.Select(text => text.Txt.Content));

        Enemy.DoEntityDead();
        _watcher.Client.Wait(1);
        Assert.Empty(Numbers);
        var pool = _watcher.Client.GameEntry.UI.FindWindow<HPWindow>()!.DamageTextPool;
        Assert.Equal(
            ["DamageText_AD_3", "DamageText_AD_1", "DamageText_AD_2", "DamageText_AD_4"],
            Enumerable.Range(0, 4).Select(_ => pool.PopOne(DamageTextType.AD).Owner.Name));
    }

    [Theory]
    [InlineData(DamageTextType.AD, DamageTextDir.Right, "77", 70, -80, true)]
    [InlineData(DamageTextType.AP, DamageTextDir.Left, "77", -70, -80, false)]
    [InlineData(DamageTextType.Cure, DamageTextDir.Left, "+77", 0, 100, false)]
    public void ANumberTravelsItsWayAndFades(
        DamageTextType type, DamageTextDir direction, string content, float x, float y, bool showsCrit)
    {
        var bar = BarOver(Enemy);
        bar.UpdateHPPrg(0, maxHP: 0, new DamageTextInfo(77, type, direction, Crit: true));
        _watcher.Client.Step();
        var number = Assert.Single(Numbers);
        var start = number.Transform.LocalPosition;
        Assert.Equal(
            (content, showsCrit, 0f), (number.Txt.Content, number.CritGroup?.Alpha == 1, bar.ImgPrg.FillAmount));
        Assert.InRange(bar.Transform.LocalPosition.Y - start.Y, 19, 101);

        _watcher.Client.Wait(0.9);
        Assert.InRange(Vector3.Distance(start + new Vector3(x, y, 0), number.Transform.LocalPosition), 0, 0.01);
        Assert.Empty(Numbers);
        Assert.NotEqual(1, number.CritGroup?.Alpha);
    }

    [Fact]
    public void ABarFollowsAHealthThatNoHitHasChanged()
    {
        Enemy.SetProperty(HeroProperty.Hp, Enemy.GetPropertyMax(HeroProperty.Hp) / 4);
        _watcher.Client.Step();
        Assert.Equal(0.25, BarOver(Enemy).ImgPrg.FillAmount, 0.001);
    }

    [Fact]
    public void InAMeleeANumberPopsUpWhereNobodyStands()
    {
        int[] fighters = [1206, 1212, 1217, 1222, 20001];
        var world = _watcher.Begin(fighters, fighters);
        HashSet<DamageTextRoot> seen = [];
        var count = 0;
        while (world.Round.Loser == FactionEnum.None)
        {
            _watcher.Play(world, 1);
            foreach (var number in Numbers.Where(number => !seen.Contains(number)))
            {
                count++;
                var place = number.Txt.Transform.Position;
                Assert.DoesNotContain(_watcher.Bars, bar =>
                    MathF.Abs(place.X - bar.Transform.Position.X) < 0.3
                    && place.Y - bar.Transform.Position.Y is > -0.9f and < 0);
            }

            seen = [.. Numbers];
        }

        Assert.InRange(count, 40, 400);
    }

    [Fact]
    public void StackedBarsNeverCoverEachOtherWhateverTheirPositions()
    {
        var random = new Random(1);
        for (var crowd = 0; crowd < 2000; crowd++)
        {
            Vector2[] bars =
                [.. Enumerable.Range(0, 12).Select(_ => new Vector2(random.NextSingle(), random.NextSingle()) * 150)];
            bars[3].Y = crowd % 2 == 0 ? float.NaN : 1e30f;
            bars[4] = bars[3];
            BarRows.Stack(bars);
            for (var i = 5; i < bars.Length; i++)
            {
                Assert.DoesNotContain(bars[..i], other =>
                    MathF.Abs(other.X - bars[i].X) < BarRows.Room.X
                    && MathF.Abs(other.Y - bars[i].Y) < BarRows.Room.Y - 0.01);
            }
        }
    }

    private HPView BarOver(HeroEntity hero)
    {
        var point = hero.GetEntityTypeTransform("HPRoot")!.Position;
        var head = _watcher.Host.Stage.MainCamera!.WorldToScreen(point)!.Value;
        return Assert.Single(_watcher.Bars, bar =>
            Vector2.Distance(bar.Owner.Get<RectTransform>()!.Parent!.ToWindowPoint(bar.HeadPosition), head) < 0.5);
    }
}
