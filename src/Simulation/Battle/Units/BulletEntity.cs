using Hexbond.Simulation.Data.Rows;
using Hexbond.Simulation.Lockstep;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units;

public sealed class BulletEntity : BaseEntity
{
    private static readonly Type[] Comps = [typeof(TransformComponent)];

    public BulletCreateInitData InitData { get; private set; } = null!;

    public DRBulletData DrBulletData { get; private set; } = null!;

    public BaseEntity OwnerEntity => Parent!;

    public DREffectData? HitSfx => World.Tables.GetDataRow<DREffectData>(DrBulletData.HitSfx);

    public override EntityType GetEntityType() => EntityType.BULLET;

    public override Type[] GetEntityComps() => Comps;

    public override void OnInit(EntityCreateData data)
    {
        base.OnInit(data);
        InitData = (BulletCreateInitData)data.Data!;
        DrBulletData = World.Tables.RequireDataRow<DRBulletData>(EntityId);
    }

    public override void Clear()
    {
        base.Clear();
        TypedPool.Release(InitData);
        InitData = null!;
    }
}
