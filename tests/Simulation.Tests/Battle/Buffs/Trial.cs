using Hexbond.Rounds;
using Hexbond.Simulation.Battle.Board;
using Hexbond.Simulation.Battle.Units.Buffs;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Properties;
using Hexbond.Simulation.Battle.Units.Teams;
using Hexbond.Simulation.Data;
using Hexbond.Simulation.Tests.Battle.Units;

namespace Hexbond.Simulation.Tests.Battle.Buffs;

/// <summary>
/// Two heroes who stand still, with round health, mana, attack and armour. One counts an attack on the other every
/// second, which does no harm. Buffs come at their second level.
/// </summary>
internal sealed class Trial
{
    private const int StepsPerSecond = 10;

    private readonly Duel _duel;
    private int _steps;

    public Trial(DataTableComponent? tables = null)
    {
        _duel = new Duel(tables);
        _duel.World.Round.TickExecute = false;
        Prepare(Own);
        Prepare(Other);
    }

    public HeroEntity Own => _duel.Own;

    public HeroEntity Other => _duel.Other;

    public RoundWorld World => _duel.World;

    public SeenBattle Seen => _duel.Seen;

    /// <summary>
    /// With a buff that has this strength, and a tenth of it at the first level, and lasts two seconds.
    /// </summary>
    public static Trial Of(int buff, int value) =>
        new(GameTables.With("Buff", buff, ("ParamList", $"({value / 10},{value})"), ("Duration", "2")));

    public HeroEntity AddFriend() =>
        Prepare(World.Round.CreateHero(Duel.Ironpot, new CubeCoord(2, 2), FactionEnum.Player));

    public Trial Give(int buff, HeroEntity? holder = null)
    {
        World.GetSystem<BuffSystem>()!.CreateBuff(buff, Own, holder ?? Own, layer: 1, level: 1);
        return this;
    }

    public void Step(int steps = 1)
    {
        for (var i = 0; i < steps; i++)
        {
            if (++_steps % StepsPerSecond == 0)
                (Own.HitEntity, Own.AttackTime) = (Other, Own.AttackTime + 1);
            _duel.Wait();
        }
    }

    /// <summary>The values that a hero has one after the other.</summary>
    public string Watch(HeroEntity hero, string property, int steps)
    {
        List<string> values = [];
        for (var i = 0; i < steps; i++)
        {
            Step();
            var value = $"{System.Math.Round(hero.GetProperty(property).Double, 2)}";
            if (values.LastOrDefault() != value)
                values.Add(value);
        }

        return string.Join(' ', values);
    }

    private static HeroEntity Prepare(HeroEntity hero)
    {
        hero.SetCurrentValueAndMaxValue(HeroProperty.Hp, 1000);
        hero.SetProperty(HeroProperty.Hp, 900);
        hero.SetProperty(HeroProperty.Mp, 50);
        hero.SetCurrentValueAndMaxValue(HeroProperty.AttackAD, 100);
        hero.SetCurrentValueAndMaxValue(HeroProperty.Armor, 100);
        return hero;
    }
}
