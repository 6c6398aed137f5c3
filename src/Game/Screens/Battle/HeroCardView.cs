using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Flat.Sprites;
using Hexbond.Engine.Interface.Controls;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Properties;
using Hexbond.Simulation.Battle.Units.Skills;

namespace Hexbond.Game.Screens.Battle;

/// <summary>The card of one of our heroes. It glows when the mana is full; a press releases the skill then.</summary>
internal sealed class HeroCardView : Component
{
    public const float FullMana = 100;

    private const float Smooth = 9;
    private static readonly Colour Grey = new(0.5f, 0.5f, 0.5f);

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

    [Child]
    public Image Silence { get; set; } = null!;

    public void Show(HeroEntity hero, Sprite portrait, string name)
    {
        _hero = hero;
        Portrait.Sprite = portrait;
        HeroName.Content = name;
        RefreshMP(hero.GetProperty(HeroProperty.Mp).AsFloat());
    }

    public void RefreshHP(float share) => Life.FillAmount = share;

    public void RefreshMP(float value)
    {
        // The fallen still gain mana from what hits them.
        _mana = _hero is null ? 0 : value;
        var isFull = _mana >= FullMana;
        if (isFull && !Glow.Owner.Active)
            Host.Sounds.PlayOnce("event:/skills/SkillFullEnergy");
        Glow.Owner.Active = isFull;
    }

    public void SetSilence(bool isSilence) => Silence.Owner.Active = isSilence;

    public void ShowDead()
    {
        _hero = null;
        RefreshHP(0);
        RefreshMP(0);
        SetSilence(false);
        Portrait.Colour = Grey;
        Owner.Get<Button>()!.Interactable = false;
    }

    protected override void OnCreate() =>
        Owner.Get<Button>()!.Clicked += () => _hero?.GetComponent<HeroSkillComponent>()!.ReleaseSkillByInput();

    protected override void OnUpdate()
    {
        Power.FillAmount = float.Lerp(Power.FillAmount, _mana / FullMana, MathF.Min(1, Host.Clock.DeltaTime * Smooth));
        Glow.Colour = Colour.White.WithAlpha(0.75f + 0.25f * MathF.Sin((float)Host.Clock.Time * 7));
    }
}
