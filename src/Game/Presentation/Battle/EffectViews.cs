using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;
using Hexbond.Game.Presentation.Effects;
using Hexbond.Simulation.Battle.Listening;
using Hexbond.Simulation.Battle.Units.Bullets;
using Hexbond.Simulation.Data.Rows;
using Hexbond.Simulation.Lockstep.Entities;
using Hexbond.Simulation.Math;

namespace Hexbond.Game.Presentation.Battle;

/// <summary>The effects of a round, by the ids with which the battle can end them.</summary>
/// <param name="player">Plays them.</param>
/// <param name="root">What they live under.</param>
/// <param name="viewOf">Finds what is seen of an entity.</param>
internal sealed class EffectViews(EffectPlayer player, SceneObject root, Func<BaseEntity, EntityView?> viewOf)
{
    private readonly Dictionary<int, EffectView> _effects = [];
    private int _lastId;

    public int Create(in BattleEffectData data)
    {
        var row = data.EffectData;
        var isFixed = data.EffectType == EffectType.FixedPointEffect;
        var followed = isFixed || data.FollowEntity is null ? null : viewOf(data.FollowEntity);
        var point = followed?.PointOf(data.EffectPointKey ?? row.EffectPointName);
        var offset = (data.PointOffset + row.Offset.ToVector3d()).ToVector3();
        var position = point?.Position ?? data.FixedEffectPoint.ToVector3();
        var heading = followed?.Transform.EulerAngles.Y ?? data.FixedEffectRotation.AsFloat();

        var (width, length) = AreaOf(data.FollowEntity);
        var color = isFixed ? Color.White : ColorOf(data.ParentEntity);

        var effect = player.Play(row.Path, position, color, root, heading, width, length).Owner;
        var view = (EffectView)effect.Add(new EffectView
        {
            Row = row,
            Followed = followed,
            Point = data.FollowParentPoint ? point : null,
            Offset = offset,
            Goal = data.EffectType == EffectType.TraceEffect && data.TargetEntity is { } target ? viewOf(target)?.Transform : null,
            Speed = data.TraceSpeed.AsFloat(),
            ArriveDistance = data.ArriveDistance.AsFloat(),
        });
        _effects.Add(++_lastId, view);
        return _lastId;
    }

    public void Remove(int id)
    {
        if (_effects.Remove(id, out var effect))
            effect.End();
    }

    /// <summary>What a bullet shows covers all that it can hit, and is never too small to be seen.</summary>
    private static (float Width, float Length) AreaOf(BaseEntity? entity)
    {
        if (entity is not BulletEntity { DrBulletData: { } row })
            return (1, 1);
        var width = MathF.Max(1, row.CollisionParameter1.AsFloat());
        return (width, row.ShapeType == ShapeEnum.Box ? MathF.Max(1, row.CollisionParameter3.AsFloat()) : width);
    }

    /// <summary>Magic has the light of its hero.</summary>
    private Color ColorOf(BaseEntity entity)
    {
        var caster = entity is BulletEntity bullet ? bullet.OwnerEntity : entity;
        return (viewOf(caster) as HeroEntityView)?.Look.Gem ?? Color.White;
    }
}
