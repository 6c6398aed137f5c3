using System.Numerics;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Properties;
using Hexbond.Simulation.Battle.Units.Skills;

namespace Hexbond.Game.Screens.Battle;

/// <summary>Health and mana over a hero's head. What a hit takes stays white for a moment.</summary>
internal sealed class HPView : Component
{
    private const float LossSpeed = 0.35f;
    private const float LiftSpeed = 14;
    private const int NumberRows = 4;
    private const float NumberRowHeight = 26;

    private Transform _head = null!;
    private bool _isOwn;
    private float _lift;
    private int _numbers;

    [Child]
    public Image Life { get; set; } = null!;

    [Child]
    public Image Lost { get; set; } = null!;

    [Child]
    public Image Power { get; set; } = null!;

    /// <summary>Tells which of our heroes wait for a press on their card.</summary>
    [Child]
    public Image Ready { get; set; } = null!;

    public float Health { set => Life.FillAmount = value; }

    public float Mana
    {
        set
        {
            Power.FillAmount = value;
            Ready.Owner.Active = _isOwn && value >= 1;
        }
    }

    /// <summary>Right over the head.</summary>
    public Vector2 Position { get; private set; }

    public float Height => Position.Y + _lift;

    /// <summary>Where the next number pops up: several that come together stand above each other.</summary>
    public Vector2 NextNumberPosition() =>
        Owner.Get<RectTransform>()!.AnchoredPosition + new Vector2(0, _numbers++ % NumberRows * NumberRowHeight);

    public void Show(HeroEntity hero, Transform head, bool isOwn)
    {
        (_head, _isOwn) = (head, isOwn);
        Life.Sprite = Host.Assets.Load<Sprite>("Art/UI/UISprites/HP/" + (isOwn ? "Green" : "Red"));
        Mana = hero.GetProperty(HeroProperty.Mp).AsFloat() / HeroSkillComponent.NeededMp;
        Follow();
        MoveTo(Position.Y);
    }

    /// <summary>Glides up or down to this height.</summary>
    public void MoveTo(float height)
    {
        _lift = float.Lerp(_lift, height - Position.Y, MathF.Min(1, Host.Clock.DeltaTime * LiftSpeed));
        Owner.Get<RectTransform>()!.AnchoredPosition = Position + new Vector2(0, _lift);
    }

    /// <summary>Goes along with the head.</summary>
    public void Follow()
    {
        if (Host.Stage.MainCamera?.WorldToScreen(_head.Position) is { } position)
            Position = Owner.Get<RectTransform>()!.Parent!.ToLocalPoint(position);
    }

    protected override void OnUpdate() =>
        Lost.FillAmount = MathF.Max(Life.FillAmount, Lost.FillAmount - Host.Clock.DeltaTime * LossSpeed);
}
