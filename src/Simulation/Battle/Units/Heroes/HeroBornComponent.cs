using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Battle.Units.Buffs;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Battle.Units.Heroes;

/// <summary>Knows whether the hero has been born, and with whom of the player's line-up it shares a fetter.</summary>
public sealed class HeroBornComponent : HeroComponent
{
    private bool _isBorn;

    public override void OnStart() => _isBorn = true;

    public override void Clear() => _isBorn = false;

    /// <summary>
    /// For each fetter, the other heroes of the local player's line-up who share it with this one. It gives no buff:
    /// <see cref="BuffSystem.SetRoundFetter"/> does.
    /// </summary>
    public ILookup<int, int> SetFetterAllHero()
    {
        var lineUp = _isBorn ? World.GetSystem<MatchFlow>()?.SelfLineUp : null;
        var shared =
            from member in lineUp ?? []
            let id = member.HeroModel.Id
            where id != Hero.EntityId
            from fetter in Hero.DrHero.Fetter.Intersect(World.Tables.RequireDataRow<DRHero>(id).Fetter)
            select (Fetter: fetter, Hero: id);
        return shared.ToLookup(pair => pair.Fetter, pair => pair.Hero);
    }
}
