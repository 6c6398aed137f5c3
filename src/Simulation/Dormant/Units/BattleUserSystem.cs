using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Lockstep;

namespace Hexbond.Simulation.Dormant.Units;

/// <summary>
/// Picks the heroes of a round where all of them stand on the board from the start. The two battle worlds spawn round
/// by round instead, and don't list it.
/// </summary>
public sealed class BattleUserSystem : BaseSystem
{
    public int Round { get; private set; }

    public List<HeroEntity> SelfHeros { get; } = [];

    public List<HeroEntity> SelfCurrentRoundHeros { get; } = [];

    public List<HeroEntity> OtherHeros { get; } = [];

    public List<HeroEntity> OtherCurrentRoundHeros { get; } = [];

    public override void OnInit(BaseWorld world)
    {
        base.OnInit(world);
        Round = 1;
    }

    /// <summary>The heroes of this round join those of the rounds before.</summary>
    public void StartBattle(int round)
    {
        Round = round;
        SelfCurrentRoundHeros.AddRange(SelfHeros.Where(hero => hero.SelfRoundNumber == round));
        OtherCurrentRoundHeros.AddRange(OtherHeros.Where(hero => hero.SelfRoundNumber == round));
    }
}
