using System.Numerics;
using Hexbond.Engine.Drawing.Flat.Sprites;
using Hexbond.Engine.Interface;
using Hexbond.Engine.Interface.Controls;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;

namespace Hexbond.Game.Presentation.Toy;

/// <summary>Name, life and mana over a hero's head. What a hit takes stays white for a moment.</summary>
internal sealed class ToyBar : Component
{
    private ToyFighter _fighter = null!;

    [Child]
    public Text HeroName { get; set; } = null!;

    [Child]
    public Image Life { get; set; } = null!;

    [Child]
    public Image Lost { get; set; } = null!;

    [Child]
    public Image Mana { get; set; } = null!;

    public void Show(ToyFighter fighter)
    {
        _fighter = fighter;
        HeroName.Content = fighter.Hero.Name;
        Life.Sprite = Host.Assets.Load<Sprite>("Art/UI/UISprites/Toy/" + (fighter.IsOurs ? "LifeOurs" : "LifeTheirs"));
    }

    /// <summary>Goes where the hero's head is in the window now.</summary>
    public void Follow()
    {
        Owner.Active = _fighter.IsAlive;
        if (Host.Stage.MainCamera?.WorldToScreen(_fighter.Head.Position) is not { } place)
            return;
        RectTransform rect = Owner.Get<RectTransform>()!;
        rect.AnchoredPosition = rect.Parent!.ToLocalPoint(place) + new Vector2(0, 4);
        Life.FillAmount = _fighter.Life;
        Lost.FillAmount = MathF.Max(_fighter.Life, Lost.FillAmount - Host.Clock.DeltaTime * 0.25f);
        Mana.FillAmount = _fighter.Mana;
    }
}
