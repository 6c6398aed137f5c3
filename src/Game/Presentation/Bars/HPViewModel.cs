using Hexbond.Engine.Binding;
using Hexbond.Game.App.Windows;
using Hexbond.Simulation.Battle.Listening;
using Hexbond.Simulation.Battle.Units.Heroes;

namespace Hexbond.Game.Presentation.Bars;

/// <summary>Asks the <see cref="HPWindow"/> for bars, and tells it what happens to their heroes.</summary>
public sealed class HPViewModel(GameEntry gameEntry) : OptionBase(gameEntry)
{
    public InteractionRequest<HeroEntity> AddRequest { get; } = new();
    public InteractionRequest<HeroEntity> RemoveRequest { get; } = new();
    public InteractionRequest<HPChange> UpdateRequest { get; } = new();
    public InteractionRequest<(HeroEntity Caster, string Skill)> SkillRequest { get; } = new();
    public InteractionRequest<(HeroEntity Caster, string Skill, HeroEntity Target)> SkillHitRequest { get; } = new();

    public void AddHPItem(HeroEntity hero) => AddRequest.Raise(hero);

    public void RemoveHPItem(HeroEntity hero) => RemoveRequest.Raise(hero);

    public void UpdateHPItem(HPChange change) => UpdateRequest.Raise(change);

    /// <summary>Says that the hero casts the skill of this name.</summary>
    public void ShowSkill(HeroEntity caster, string skill) => SkillRequest.Raise((caster, skill));

    /// <summary>Says whom the caster's skill has hit.</summary>
    public void ShowSkillHit(HeroEntity caster, string skill, HeroEntity target) =>
        SkillHitRequest.Raise((caster, skill, target));
}

/// <summary>A hero's hit points after a change, and the number that tells of it.</summary>
public readonly record struct HPChange(HeroEntity Hero, float Current, float Maximum, DamageTextInfo? Text);
