using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;
using Hexbond.Game.Presentation.Figures;
using Hexbond.Game.Screens.Battle;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Listening;
using Hexbond.Simulation.Battle.Units.Bullets;
using Hexbond.Simulation.Battle.Units.Combat;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Lockstep.Entities;
using Hexbond.Simulation.Math;

namespace Hexbond.Game.Presentation.Battle;

/// <summary>Shows everything that a battle says, on the stage and in the window over it.</summary>
public sealed class BattleView : Component, IBattleListener
{
    /// <summary>How long a logic step is seen.</summary>
    public const float StepSeconds = 0.1f;

    private static readonly Color OwnColor = Color.FromRgb(0x5ac8ff);
    private static readonly Color OtherColor = Color.FromRgb(0xff6a58);

    private readonly Dictionary<BaseEntity, EntityView> _views = [];
    private EffectViews _effects = null!;
    private BattleSounds _sounds = null!;

    public required BattleStage Stage { get; init; }

    public required FightWindow Window { get; init; }

    /// <summary>Comes after every logic step.</summary>
    public void FollowStep()
    {
        foreach (var view in _views.Values)
            view.FollowStep();
    }

    /// <param name="fraction">How much of the time until the next logic step is over.</param>
    public void Glide(float fraction)
    {
        foreach (var view in _views.Values)
            view.Glide(fraction);
    }

    /// <summary>Lets those who still stand enjoy it.</summary>
    public void Cheer()
    {
        foreach (var hero in _views.Values.OfType<HeroEntityView>())
            hero.Cheer();
    }

    public void EntityCreated(BaseEntity entity)
    {
        if (entity is HeroEntity hero)
        {
            AddHero(hero);
            return;
        }

        var seen = Owner.AddChild(entity.GetModelPath());
        _views[entity] = (EntityView)seen.Add(new EntityView { Entity = entity });
        if (entity is BulletEntity { DrBulletData.IsSkill: false } bullet)
            HeroOf(bullet.OwnerEntity)?.Shoot(seen);
    }

    /// <summary>Who still stands at the end of the round stays to be cheered.</summary>
    public void EntityRemoved(BaseEntity entity)
    {
        var staysToCheer = entity is HeroEntity && IsOver(entity);
        if (staysToCheer || !_views.Remove(entity, out var view))
            return;
        view.Leave();
        _sounds.StopAllOf(entity);
    }

    public void PlayAnimation(BaseEntity entity, AnimTypeEnum animation, F64 speed) => HeroOf(entity)?.Play(animation);

    public int CreateEffect(in BattleEffectData effect)
    {
        var entity = effect.ParentEntity;
        if (IsOver(entity))
            return 0;
        if (entity.GetTypeOfComponent<BaseHitComponent>()?.RecodeHitBulletEntity is { IsSurvival: true } bullet
            && bullet.HitSfx == effect.EffectData)
            HeroOf(bullet.OwnerEntity)?.SoundHit();
        return _effects.Create(effect);
    }

    public void RemoveEffect(int effect) => _effects.Remove(effect);

    public void UpdateHp(HeroEntity hero, F64 current, F64 maximum, DamageTextInfo? text)
    {
        var fraction = (current / maximum).AsFloat();
        HeroOf(hero)?.ShowHealth(fraction);
        Window.UpdateHp(hero, fraction, text);
    }

    public void RemoveHpBar(HeroEntity hero)
    {
        if (!IsOver(hero))
            Window.RemoveHero(hero);
    }

    public void UpdateMp(HeroEntity hero, F64 value) => Window.UpdateMp(hero, value.AsFloat());

    public void SetSilence(HeroEntity hero, bool isSilence, F64 time) => Window.SetSilence(hero, isSilence);

    public int PlaySound(BaseEntity? entity, string path) => _sounds.Play(entity, path);

    public void ChangeSound(int sound, string parameter, int value) => _sounds.Change(sound, parameter, value);

    public void StopSound(int sound) => _sounds.Stop(sound);

    public void SetMaterial(BaseEntity entity, string pointName, int material)
    {
        if (material != 0)
            HeroOf(entity)?.ShowAsGhost();
    }

    protected override void OnCreate()
    {
        _effects = new EffectViews(Stage.Effects, Owner, entity => _views.GetValueOrDefault(entity));
        _sounds = new BattleSounds(Host.Sounds);
    }

    protected override void OnDestroy() => _sounds.Release();

    /// <summary>When a round ends or is broken off, the units say goodbye in ways that are of no interest.</summary>
    private bool IsOver(BaseEntity entity) => IsDestroyed || entity.World.Match.IsRoundEnd;

    private HeroEntityView? HeroOf(BaseEntity entity) => _views.GetValueOrDefault(entity) as HeroEntityView;

    private void AddHero(HeroEntity hero)
    {
        var isOwn = hero.Faction == hero.World.Match.SelfFaction;
        var figure = Stage.Figures.Create(hero.DrHero.Path, Owner);
        TeamRing.Add(figure, isOwn ? OwnColor : OtherColor);
        var view = (HeroEntityView)figure.Add(
            new HeroEntityView { Entity = hero, Look = Stage.Figures.LookOf(hero.DrHero.Path), Effects = Stage.Effects });
        _views.Add(hero, view);
        Window.AddHero(hero, view.PointOf("HPRoot"), isOwn);
    }
}
