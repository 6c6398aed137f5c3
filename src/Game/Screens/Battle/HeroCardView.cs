using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Properties;
using Hexbond.Simulation.Battle.Units.Skills;

namespace Hexbond.Game.Screens.Battle;

/// <summary>The card of one of our heroes. When the mana is full, it glows and names the skill that a press releases.</summary>
internal sealed class HeroCardView : Component
{
    private const float Smooth = 9;
    private static readonly Color Grey = new(0.5f, 0.5f, 0.5f);

    private HeroEntity? _hero;
    private float _mana;

    [Child]
    public Image Portrait { get; set; } = null!;

    [Child]
    public Text HeroName { get; set; } = null!;

    [Child]
    public Image Life { get; set; } = null!;

    [Child]
    public Image Power { get; set; } = null!;

    [Child]
    public Image Glow { get; set; } = null!;

    /// <summary>Covers the hero's name with the skill's.</summary>
    [Child]
    public Image Ready { get; set; } = null!;

    [Child]
    public Text SkillName { get; set; } = null!;

    [Child]
    public Image Silence { get; set; } = null!;

    public void Show(HeroEntity hero, Sprite portrait, string name, string skill)
    {
        _hero = hero;
        Portrait.Sprite = portrait;
        HeroName.Content = name;
        SkillName.Content = skill;
        RefreshMP(hero.GetProperty(HeroProperty.Mp).AsFloat());
        Power.FillAmount = _mana / HeroSkillComponent.NeededMp;
    }

    public void RefreshHP(float fraction) => Life.FillAmount = fraction;

    public void RefreshMP(float value)
    {
        // The fallen still gain mana from what hits them.
        _mana = _hero is null ? 0 : value;
        var isFull = _mana >= HeroSkillComponent.NeededMp;
        if (isFull && !Glow.Owner.Active)
            Host.Sounds.PlayOnce("event:/skills/SkillFullEnergy");
        Glow.Owner.Active = Ready.Owner.Active = isFull;
    }

    public void SetSilence(bool isSilence) => Silence.Owner.Active = isSilence;

    public void ShowDead()
    {
        _hero = null;
        RefreshHP(0);
        RefreshMP(0);
        SetSilence(false);
        Portrait.Color = Grey;
        Owner.Get<Button>()!.Interactable = false;
    }

    protected override void OnCreate() =>
        Owner.Get<Button>()!.Clicked += () => _hero?.GetComponent<HeroSkillComponent>()!.ReleaseSkillByInput();

    protected override void OnUpdate()
    {
        Power.FillAmount = float.Lerp(Power.FillAmount, _mana / HeroSkillComponent.NeededMp, MathF.Min(1, Host.Clock.DeltaTime * Smooth));
        var beat = MathF.Sin((float)Host.Clock.Time * 7);
        Glow.Color = Color.White.WithAlpha(0.75f + 0.25f * beat);
        Ready.Transform.LocalScale = new Vector3(1 + 0.04f * beat);
    }
}
