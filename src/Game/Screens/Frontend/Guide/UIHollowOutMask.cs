using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Engine.UI.Rendering;

namespace Hexbond.Game.Screens.Frontend.Guide;

/// <summary>
/// Covers its rectangle but for a hole round a target, which it follows. Touches pass inside the hole.
/// </summary>
public sealed class UIHollowOutMask : Graphic
{
    private RectTransform? _target;

    /// <summary>In the mask's own space; null without a target, or when that has gone.</summary>
    public Rect? Hole => _target is { IsDestroyed: false } ? RectTransform.BoundsOf(_target) : null;

    /// <summary>Drawn round the hole, to make it easier to find.</summary>
    public Sprite? Frame { get; set; }

    public void SetTarget(RectTransform? target) => _target = target;

    public override bool IsHit(Vector2 local) => base.IsHit(local) && Hole?.Contains(local) != true;

    protected override void Draw(UIRenderer renderer)
    {
        if (Color.A == 0)
            return;

        // Kept inside the mask, or the triangles round it would overlap.
        var (all, wanted) = (Rect, Hole ?? default);
        var hole = new Rect(Vector2.Clamp(wanted.Min, all.Min, all.Max), Vector2.Clamp(wanted.Max, all.Min, all.Max));
        Span<Vector2> outer = [all.Min, new(all.Min.X, all.Max.Y), all.Max, new(all.Max.X, all.Min.Y)];
        Span<Vector2> inner = [hole.Min, new(hole.Min.X, hole.Max.Y), hole.Max, new(hole.Max.X, hole.Min.Y)];
        for (var i = 0; i < 4; i++)
        {
            var next = (i + 1) % 4;
            renderer.Triangle(outer[i], outer[next], inner[next], Color);
            renderer.Triangle(outer[i], inner[next], inner[i], Color);
        }

        if (Frame is not null && hole.Size != default)
            renderer.Sprite(Frame, hole, Color.White);
    }
}
