using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Scenes;
using Hexbond.Game.Presentation.Effects;
using Hexbond.Game.Presentation.Figures;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Listening;
using Hexbond.Simulation.Battle.Units.Bullets;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Teams;
using Hexbond.Simulation.Lockstep.Entities;
using Hexbond.Simulation.Math;

namespace Hexbond.Gallery.Fights;

/// <summary>Shows what a fight tells: figures, what they do, and what flies between them.</summary>
internal sealed class FightStage(EngineHost host, Overhead overhead) : IBattleListener
{
    private static readonly Colour Blue = Colour.FromRgb(0x5ac8ff);
    private static readonly Colour Red = Colour.FromRgb(0xff6a58);

    private readonly FigureFactory _figures = new(host);
    private readonly EffectPlayer _effects = new(host);
    private readonly Dictionary<BaseEntity, Follower> _followers = [];

    public void EntityCreated(BaseEntity entity)
    {
        var shown = entity is HeroEntity hero ? CreateFigure(hero) : host.Scenes.Create("Bullet");
        var follower = shown.Add<Follower>();
        entity.GetComponent<TransformComponent>()!.RegisterTransform(follower);
        _followers.Add(entity, follower);
    }

    public void EntityRemoved(BaseEntity entity)
    {
        if (!_followers.Remove(entity, out var follower))
            return;
        overhead.Remove(follower);
        if (entity is HeroEntity && entity.EntityState == EntityState.MarkDead)
            follower.Owner.Get<Fighter>()!.Fall();
        else
            follower.Leave();
    }

    public void PlayAnimation(BaseEntity entity, AnimTypeEnum animation, F64 speed)
    {
        if (_followers.TryGetValue(entity, out var follower))
            follower.Owner.Get<Fighter>()!.Play(animation);
    }

    public int CreateEffect(in BattleEffectData effect)
    {
        var name = effect.EffectData.Path.Split('/')[^1];
        var tint = TintOf(effect.ParentEntity);
        if (effect.EffectType == EffectType.FixedPointEffect)
            _effects.Play(name, effect.FixedEffectPoint.ToVector3() + new Vector3(0, 1, 0), tint);
        else if (effect.FollowEntity is { } entity && _followers.TryGetValue(entity, out var follower))
            _effects.Play(name, Vector3.Zero, tint, follower.Owner);
        return 0;
    }

    public void UpdateHp(HeroEntity hero, F64 current, F64 maximum, DamageTextInfo? text)
    {
        if (!_followers.TryGetValue(hero, out var follower))
            return;
        overhead.ShowLife(follower, current / maximum);
        if (text is not { } number)
            return;
        overhead.ShowNumber(follower, number);
        if (number.DamageTextType != DamageTextType.Cure)
            follower.Owner.Get<Flinch>()!.Hit();
    }

    public void UpdateMp(HeroEntity hero, F64 value)
    {
        if (_followers.TryGetValue(hero, out var follower))
            overhead.ShowMana(follower, value / 100);
    }

    private SceneObject CreateFigure(HeroEntity hero)
    {
        var figure = _figures.Create(hero.GetModelPath());
        TeamRing.Add(figure, hero.Faction == FactionEnum.Opponent ? Blue : Red);
        figure.Add<Flinch>();
        figure.Add<Fighter>();
        overhead.Add(figure, hero.GetName());
        return figure;
    }

    private Colour TintOf(BaseEntity entity) => entity switch
    {
        BulletEntity { OwnerEntity: { } owner } => TintOf(owner),
        HeroEntity hero => _figures.LookOf(hero.GetModelPath()).Gem,
        _ => Colour.White,
    };
}
