/*
 * Flattens the tree of controls into one list that serves both for painting and for finding what
 * lies under the pointer. Collect empties the list, queues the sheets and takes the canvas with
 * the lowest order until none waits. VisitContent notes an object's graphic and hands what it
 * inherits to the children, while Visit queues a lifted canvas instead of walking into it. FindHit
 * and FindHits read the list from its end, so they answer for the state at the last Collect.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Interface.Controls;
using Hexbond.Engine.Scenes;
using SkiaSharp;

namespace Hexbond.Engine.Interface.Painting;

/// <summary>Walks the tree of controls once a frame and notes what is to be seen, from back to front.</summary>
internal sealed class ShownList
{
    private readonly List<Shown> _shown = [];
    /// <summary>
    /// Canvases still to be walked, with what they inherit where they stand in the tree; Collect
    /// leaves this empty.
    /// </summary>
    private readonly List<(Canvas Canvas, Inherited Above)> _lifted = [];

    /// <summary>
    /// Looks straight into the list's storage, so a span from before a Collect must not be used
    /// after it.
    /// </summary>
    public ReadOnlySpan<Shown> Items => CollectionsMarshal.AsSpan(_shown);

    public Graphic? FindHit(Vector2 windowPoint)
    {
        for (var i = _shown.Count - 1; i >= 0; i--)
        {
            if (_shown[i].IsHit(windowPoint))
                return _shown[i].Graphic;
        }

        return null;
    }

    public void FindHits(Vector2 windowPoint, List<Graphic> hits)
    {
        hits.Clear();
        for (var i = _shown.Count - 1; i >= 0; i--)
        {
            if (_shown[i].IsHit(windowPoint))
                hits.Add(_shown[i].Graphic);
        }
    }

    public void Collect(List<Canvas> canvases, SKRectI area)
    {
        _shown.Clear();
        foreach (var canvas in canvases)
        {
            if (canvas.IsSheet)
                _lifted.Add((canvas, new Inherited(Colour.White, 0, area, Matrix3x2.Identity, true)));
        }

        while (_lifted.Count > 0)
        {
            var next = LowestLifted();
            var (canvas, above) = _lifted[next];
            _lifted.RemoveAt(next);
            VisitContent(canvas.Owner, above);
        }
    }

    /// <summary>The first of those with the lowest order, so that equals keep the order of the tree.</summary>
    private int LowestLifted()
    {
        var lowest = 0;
        for (var i = 1; i < _lifted.Count; i++)
        {
            if (_lifted[i].Canvas.SortingOrder < _lifted[lowest].Canvas.SortingOrder)
                lowest = i;
        }

        return lowest;
    }

    private void Visit(SceneObject element, in Inherited above)
    {
        if (!element.Active)
            return;
        // With sheets of order 0 and 5 and a canvas of order 3 inside the first, the walk goes 0,
        // 3, 5. An order of 0 or less is drawn in place.
        if (element.Get<Canvas>() is { Enabled: true, SortingOrder: > 0 } lifted)
            _lifted.Add((lifted, above));
        else
            VisitContent(element, above);
    }

    /// <summary>
    /// The inherited values are a copy, so changes here reach this object's graphic and its
    /// children but not its siblings.
    /// </summary>
    private void VisitContent(SceneObject element, Inherited above)
    {
        RectTransform? rect = null;
        var clips = false;
        Graphic? graphic = null;
        foreach (var component in element.Components)
        {
            if (!component.Enabled)
                continue;
            switch (component)
            {
                case RectTransform found:
                    rect = found;
                    rect.Refresh();
                    break;
                case CanvasGroup group:
                    above = above with
                    {
                        Tint = above.Tint.WithAlpha(above.Tint.A * group.Alpha),
                        Touchable = above.Touchable && group.BlocksTouches,
                    };
                    break;
                case Graphic found: graphic = found; break;
                case RectMask: clips = true; break;
                case Pressable pressable: above = pressable.Feel(above); break;
            }
        }

        // Noted after the loop, so that groups and pressables count wherever they stand among the
        // components, and before the clip, so that a mask cuts the children but not its own
        // graphic.
        if (graphic is not null)
            _shown.Add(new Shown(graphic, above.Tint, above.Light, above.Clip, above.Shift, above.Touchable));
        if (clips && rect is not null)
            above = above with { Clip = SKRectI.Intersect(above.Clip, element.Host.Interface.BoundsInWindow(rect, above.Shift)) };
        foreach (var child in element.Children)
            Visit(child, above);
    }
}
