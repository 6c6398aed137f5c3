using System.Numerics;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Engine.UI.Rendering;

namespace Hexbond.Gallery.Controls;

/// <summary>A graphic that draws its own triangles: it darkens everything but a target, and lets touches through there.</summary>
public sealed class HoleMask : Graphic
{
    public RectTransform? Target { get; set; }

    private Rect Hole => RectTransform.BoundsOf(Target!).Grow(12);

    public override bool IsHit(Vector2 local) => base.IsHit(local) && (Target is null || !Hole.Contains(local));

    protected override void Draw(UIRenderer renderer)
    {
        Rect all = Rect, hole = Target is null ? new Rect(all.Max, all.Max) : Hole;
        Span<Vector2> outer = [all.Min, new(all.Min.X, all.Max.Y), all.Max, new(all.Max.X, all.Min.Y)];
        Span<Vector2> inner = [hole.Min, new(hole.Min.X, hole.Max.Y), hole.Max, new(hole.Max.X, hole.Min.Y)];
        for (var i = 0; i < 4; i++)
        {
            var next = (i + 1) % 4;
            renderer.Triangle(outer[i], outer[next], inner[next], Color);
            renderer.Triangle(outer[i], inner[next], inner[i], Color);
        }
    }
}
