using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.Tweening;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game.Presentation.Figures;
using Hexbond.Simulation.Battle.Listening;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Skills;
using Hexbond.Simulation.Data;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Game.Screens.Battle;

/// <summary>Everything flat in a fight: the round, a bar over each head, and a card for each of our heroes.</summary>
public sealed class FightWindow : Component
{
    private readonly Dictionary<HeroEntity, HPView> _bars = [];
    private readonly Dictionary<HeroEntity, HeroCardView> _cards = [];
    private DataTableComponent _tables = null!;
    private Portraits _portraits = null!;

    [Child]
    public SceneObject Bars { get; set; } = null!;

    [Child]
    public SceneObject Numbers { get; set; } = null!;

    [Child]
    public SceneObject Cards { get; set; } = null!;

    [Child]
    public Text Round { get; set; } = null!;

    [Child]
    public Text Result { get; set; } = null!;

    public static FightWindow Open(EngineHost host, SceneObject parent, DataTableComponent tables, Portraits portraits)
    {
        var sheet = parent.AddChild("Canvas");
        sheet.Add<Canvas>();
        var window = Load(host, "Fight/FightWindow", sheet).Get<FightWindow>()!;
        (window._tables, window._portraits) = (tables, portraits);
        return window;
    }

    /// <summary>Clears away what the last round has left.</summary>
    public void BeginRound(int number)
    {
        Round.Content = $"Round {number}";
        Result.Owner.Active = false;
        foreach (var old in Bars.Children.Concat(Cards.Children).ToArray())
            old.Destroy();
        _bars.Clear();
        _cards.Clear();
    }

    /// <summary>Deals the cards of our heroes in the order in which they stand, seen from the player.</summary>
    public void ShowHeroHead(IEnumerable<HeroEntity> own)
    {
        foreach (var hero in own.OrderByDescending(hero => hero.transform.position.x))
        {
            var card = Load(Host, "Fight/HeroCard", Cards).Get<HeroCardView>()!;
            var skill = _tables.RequireDataRow<DRSkill>(hero.DrHero.Skill[1]);
            card.Show(hero, _portraits.Of(hero.DrHero.Path), TextOf(hero.DrHero.HeroDesID1), TextOf(skill.SkillDesID1));
            card.Owner.Name = hero.DrHero.UnitName;
            _cards.Add(hero, card);
        }
    }

    public void ShowResult(bool isWon)
    {
        Result.Content = isWon ? "Victory" : "Defeat";
        Result.Owner.Active = true;
        Host.Sounds.PlayOnce(isWon ? "event:/Result/Small win" : "event:/Result/Small lost");
        Result.Transform.LocalScale = new Vector3(0.3f);
        Host.Tweens.Scale(Result.Transform, Vector3.One, 0.35).Ease(Ease.CubicOut);
    }

    /// <param name="hero">Who comes onto the board.</param>
    /// <param name="head">What the bar hovers over.</param>
    /// <param name="isOwn">Whether it is one of ours.</param>
    public void AddHero(HeroEntity hero, Transform head, bool isOwn)
    {
        var bar = Load(Host, "HPItem/HPItem", Bars).Get<HPView>()!;
        bar.Show(hero, head, isOwn);
        _bars.Add(hero, bar);
    }

    public void UpdateHp(HeroEntity hero, float fraction, DamageTextInfo? text)
    {
        if (!_bars.TryGetValue(hero, out var bar))
            return;
        bar.Health = fraction;
        _cards.GetValueOrDefault(hero)?.RefreshHP(fraction);
        if (text is { DamageValue: not 0 } info)
            Load(Host, $"HPItem/DamageText{info.DamageTextType}", Numbers).Get<DamageTextRoot>()!.Show(info, bar.NextNumberPosition());
    }

    public void UpdateMp(HeroEntity hero, float value)
    {
        if (_bars.TryGetValue(hero, out var bar))
            bar.Mana = value / HeroSkillComponent.NeededMp;
        _cards.GetValueOrDefault(hero)?.RefreshMP(value);
    }

    public void SetSilence(HeroEntity hero, bool isSilence) => _cards.GetValueOrDefault(hero)?.SetSilence(isSilence);

    public void RemoveHero(HeroEntity hero)
    {
        if (_bars.Remove(hero, out var bar))
            bar.Owner.Destroy();
        _cards.GetValueOrDefault(hero)?.ShowDead();
    }

    private string TextOf(int id) => _tables.RequireDataRow<DRLocal>(id).English;

    private static SceneObject Load(EngineHost host, string form, SceneObject parent) =>
        (host.Assets.Load<SceneObject>("Art/UI/UIForms/" + form) ?? throw new FileNotFoundException($"The form '{form}' is missing."))
            .Instantiate(parent);
}
