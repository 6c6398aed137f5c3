using System.Numerics;
using Hexbond.Engine.Binding;
using Hexbond.Engine.UI.PointerInput;

namespace Hexbond.Engine.UI.Controls;

/// <summary>A value from 0 to 1 that the player sets by clicking or dragging along a bar.</summary>
public class Slider : Pressable, IEditable<float>
{
    /// <summary>Raised for every change, whoever made it.</summary>
    public event Action<float>? Changed;

    public event Action<float>? Edited;

    public float Value
    {
        get;
        set
        {
            var before = field;
            field = Math.Clamp(value, 0, 1);
            Show();
            if (field != before)
                Changed?.Invoke(field);
        }
    }

    /// <summary>The part of the bar that is filled.</summary>
    public Image? Fill { get; set; }

    /// <summary>A fill that is stretched rather than uncovered: its right anchor follows the value.</summary>
    public RectTransform? FillRect { get; set; }

    /// <summary>What the player seems to hold.</summary>
    public RectTransform? Handle { get; set; }

    public override bool ListensTo(PointerEventKind kind) => kind is PointerEventKind.Drag || base.ListensTo(kind);

    public override void OnPointer(PointerEventKind kind, in PointerEvent e)
    {
        base.OnPointer(kind, e);
        if (kind is not (PointerEventKind.Down or PointerEventKind.Drag) || !IsInteractable
            || Owner.Get<RectTransform>() is not { } bar)
            return;
        Value = (bar.ToLocalPoint(e.Position).X - bar.Rect.Min.X) / bar.Size.X;
        Edited?.Invoke(Value);
    }

    public override void Press()
    {
    }

    protected override void OnEnable() => Show();

    private void Show()
    {
        if (Fill is not null)
            Fill.FillAmount = Value;
        FillRect?.AnchorMax = FillRect.AnchorMax with { X = Value };
        if (Handle is not null)
            Handle.AnchorMin = Handle.AnchorMax = new Vector2(Value, 0.5f);
    }
}
