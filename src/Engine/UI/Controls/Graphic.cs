using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.Rendering;

namespace Hexbond.Engine.UI.Controls;

/// <summary>
/// Something to see, in the rectangle of its object. To draw shapes of your own, derive from this and hand triangles
/// to the painter.
/// </summary>
public abstract class Graphic : Component
{
    private RectTransform? _rectTransform;

    public Color Color { get; set; } = Color.White;

    /// <summary>False: the pointer goes through to what lies behind.</summary>
    public bool RaycastTarget { get; set; } = true;

    public RectTransform RectTransform => _rectTransform ??= Owner.Get<RectTransform>() ?? Owner.Add<RectTransform>();

    public Rect Rect => RectTransform.Rect;

    /// <summary>Whether a touch at a point of this control's own space meets it; the whole rectangle unless overridden.</summary>
    public virtual bool IsHit(Vector2 local) => Rect.Contains(local);

    /// <summary>Draws in this control's own space: y up, the pivot at (0, 0).</summary>
    protected internal abstract void Draw(UIRenderer renderer);
}
