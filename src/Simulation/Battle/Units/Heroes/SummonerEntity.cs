using Hexbond.Simulation.Battle.Listening;
using Hexbond.Simulation.Battle.Units.Buffs;
using Hexbond.Simulation.Battle.Units.Teams;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Heroes;

/// <summary>An unseen helper that only exists to hold a buff, whose level is its own.</summary>
public sealed class SummonerEntity : BaseEntity
{
    public const int Kind = 1;

    /// <summary>Who holds this buff has summoned it, and lends it the level.</summary>
    public const int SummoningBuff = 50034;

    private const int Buff = 50033;

    private static readonly Type[] Comps =
    [
        typeof(TransformComponent),
        typeof(EntityViewComponent),
        typeof(EntityBuffComponent),
        typeof(TeamComponent),
        typeof(DestoryBaseComponent),
    ];

    protected internal override bool IsReusable => false;

    public override EntityType GetEntityType() => EntityType.MONSTER;

    public override Type[] GetEntityComps() => Comps;

    public override string GetModelPath() => "Bullets/1";

    public override void OnStart()
    {
        base.OnStart();
        World.GetSystem<BuffSystem>()!.CreateBuff(Buff, Parent, this, layer: 1, Level);
    }
}
