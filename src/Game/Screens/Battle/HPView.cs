using System.Numerics;
using Hexbond.Engine.Drawing.Flat.Sprites;
using Hexbond.Engine.Interface;
using Hexbond.Engine.Interface.Controls;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Properties;

namespace Hexbond.Game.Screens.Battle;

/// <summary>Health and mana over a hero's head. What a hit takes stays white for a moment.</summary>
internal sealed class HPView : Component
{
    private const float LossSpeed = 0.35f;
    private const int NumberRows = 4;
    private const float NumberRowHeight = 26;

    private Transform _head = null!;
    private int _numbers;

    [Child]
    public Image Life { get; set; } = null!;

    [Child]
    public Image Lost { get; set; } = null!;

    [Child]
    public Image Power { get; set; } = null!;

    public float Health { set => Life.FillAmount = value; }

    public float Mana { set => Power.FillAmount = value; }

    /// <summary>Where the next number pops up: several that come together stand above each other.</summary>
    public Vector2 NextNumberPlace() =>
        Owner.Get<RectTransform>()!.AnchoredPosition + new Vector2(0, _numbers++ % NumberRows * NumberRowHeight);

    public void Show(HeroEntity hero, Transform head, bool isOwn)
    {
        _head = head;
        Life.Sprite = Host.Assets.Load<Sprite>("Art/UI/UISprites/HP/" + (isOwn ? "Green" : "Red"));
        Mana = hero.GetProperty(HeroProperty.Mp).AsFloat() / HeroCardView.FullMana;
        Follow();
    }

    protected override void OnLateUpdate()
    {
        Lost.FillAmount = MathF.Max(Life.FillAmount, Lost.FillAmount - Host.Clock.DeltaTime * LossSpeed);
        Follow();
    }

    private void Follow()
    {
        var rect = Owner.Get<RectTransform>()!;
        if (Host.Stage.MainCamera?.WorldToScreen(_head.Position) is { } place)
            rect.AnchoredPosition = rect.Parent!.ToLocalPoint(place);
    }
}
