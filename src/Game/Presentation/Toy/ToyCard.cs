using Hexbond.Engine.Drawing.Flat.Sprites;
using Hexbond.Engine.Interface.Controls;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;

namespace Hexbond.Game.Presentation.Toy;

/// <summary>The card of one of our heroes. A press fills its mana, so that the next blow is a skill.</summary>
internal sealed class ToyCard : Component
{
    private ToyFighter? _fighter;

    [Child]
    public Image Portrait { get; set; } = null!;

    [Child]
    public Text HeroName { get; set; } = null!;

    [Child]
    public Image SkillA { get; set; } = null!;

    [Child]
    public Image SkillB { get; set; } = null!;

    [Child]
    public Image Mana { get; set; } = null!;

    public void Show(ToyFighter fighter, Sprite portrait)
    {
        _fighter = fighter;
        Portrait.Sprite = portrait;
        HeroName.Content = fighter.Hero.Name;
        string icon = "Art/UI/UISprites/Toy/" + Path.GetFileName(fighter.Hero.Figure);
        SkillA.Sprite = Host.Assets.Load<Sprite>(icon + "A");
        SkillB.Sprite = Host.Assets.Load<Sprite>(icon + "B");
    }

    protected override void OnCreate() => Owner.Get<Button>()!.Clicked += () =>
    {
        Host.Sounds.PlayOnce("event:/UI/ButtonClick");
        _fighter?.FillMana();
    };

    protected override void OnUpdate()
    {
        if (_fighter is null)
            return;
        Mana.FillAmount = float.Lerp(Mana.FillAmount, _fighter.Mana, MathF.Min(1, Host.Clock.DeltaTime * 9));
        Owner.Get<Button>()!.Interactable = _fighter.IsAlive;
    }
}
