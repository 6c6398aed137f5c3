using System.Numerics;
using Hexbond.Engine.Animation;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Dormant.DamageLabels;

/// <summary>A label over a unit. Its animator plays the state "Show", whose end event is <see cref="End"/>.</summary>
public sealed class UITextDamage : Component
{
    private const int FontSize = 40;

    private LTransform? _toFollow;
    private Vector3? _initialPosition;

    public event Action<UITextDamage>? EventOnEnd;

    [Child]
    public Text Label { get; set; } = null!;

    /// <summary>The same text again, such as its shadow.</summary>
    [Child]
    public Text Label2 { get; set; } = null!;

    /// <summary>What is placed; the label's own rectangle by default.</summary>
    public RectTransform? RectTsm { get; set; }

    public Canvas Canvas { get; set; } = null!;

    public Camera? Cam { get; set; }

    public bool FollowsTarget { get; set; }

    /// <summary>How far above its unit it stands: in design pixels, or in world units on a canvas there.</summary>
    public float Offset { get; set; }

    public void Init(float scale)
    {
        RectTsm ??= Owner.Get<RectTransform>();
        Label.Size = Label2.Size = MathF.Floor(scale * FontSize);
    }

    public void Show(string text, LTransform toFollow)
    {
        Label.Content = Label2.Content = text;
        (Offset, _toFollow, _initialPosition) = (0, toFollow, null);
        // The pool parks a label at the world's origin, whichever way the canvas stands.
        (Transform.LocalPosition, Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        Owner.Active = true;
        Owner.Get<TweenAnimator>()?.Play("Show");
    }

    public void End()
    {
        _toFollow = null;
        EventOnEnd?.Invoke(this);
        Owner.Active = false;
    }

    public void UpdatePosition()
    {
        if (_toFollow is null)
            return;
        var position = _toFollow.position.ToVector3();
        _initialPosition ??= position;
        Place(FollowsTarget ? position : _initialPosition.Value);
        Owner.SiblingIndex = int.MaxValue;
    }

    protected override void OnLateUpdate() => UpdatePosition();

    private void Place(Vector3 position)
    {
        var lift = Vector2.UnitY * Offset;
        if (Canvas.RenderMode == RenderMode.WorldSpace)
        {
            RectTsm!.Transform.Position = position + new Vector3(lift, 0);
            RectTsm.Transform.LocalEulerAngles = new Vector3(0, 180, 0);
        }
        else if (Cam is null)
        {
            RectTsm!.AnchoredPosition = Canvas.Transform.ToLocalPoint(position).AsVector2() + lift;
        }
        else if (Cam.WorldToScreen(position) is { } onScreen)
        {
            RectTsm!.AnchoredPosition = RectTsm.Parent!.ToLocalPoint(onScreen) + lift;
        }
    }
}
