using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.Rendering;

namespace Hexbond.Engine.UI.Controls;

/// <summary>
/// A visible control, in the rectangle of its object. To draw shapes of your own, derive from this and hand triangles
/// to the <see cref="UIRenderer"/>.
/// </summary>
public abstract class Graphic : Component
{
    private RectTransform? _rectTransform;

    public Color Color { get; set; } = Color.White;

    /// <summary>False: the pointer goes through to what lies behind.</summary>
    public bool RaycastTarget { get; set; } = true;

    /// <summary>
    /// For backgrounds and shades: in a window of another shape than the design's, the edges that touch the screen's
    /// reach on to the window's. Children stay where they are.
    /// </summary>
    public bool FullBleed { get; set; }

    public RectTransform RectTransform => _rectTransform ??= Owner.Get<RectTransform>() ?? Owner.Add<RectTransform>();

    public Rect Rect => FullBleed ? Host.UI.ExtendToWindow(RectTransform) : RectTransform.Rect;

    /// <summary>The hit test for a point in local space; the whole rectangle unless overridden.</summary>
    public virtual bool IsHit(Vector2 local) => Rect.Contains(local);

    /// <summary>Draws in this control's local space: y up, the pivot at (0, 0).</summary>
    protected internal abstract void Draw(UIRenderer renderer);
}
