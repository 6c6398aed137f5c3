using System.Numerics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI;

/// <summary>
/// The root of a tree of controls. A root canvas fills the UI; a nested one can be sorted above its surroundings.
/// </summary>
public sealed class Canvas : Component
{
    private (Vector3 Scale, Vector2 Size)? _beforeFilling;

    /// <summary>Canvases with a higher order are drawn later, wherever they are in the tree.</summary>
    public int SortingOrder { get; set; }

    /// <summary>Only a root canvas's counts.</summary>
    public RenderMode RenderMode { get; set; }

    /// <summary>True when no other canvas holds this one.</summary>
    internal bool IsSheet => Owner.Parent?.Get<RectTransform>() is null;

    /// <summary>
    /// Fills the UI while it is a root. A window is often made before it gets its parent; then it gets its own size and
    /// scale back.
    /// </summary>
    internal void Fit()
    {
        if (IsSheet == _beforeFilling is not null)
            return;
        var rect = Owner.Get<RectTransform>()!;
        if (_beforeFilling is { } own)
        {
            (Transform.LocalScale, rect.SizeDelta) = own;
            _beforeFilling = null;
        }
        else
        {
            _beforeFilling = (Transform.LocalScale, rect.SizeDelta);
            Transform.LocalScale = new Vector3(1 / UISystem.PixelsPerUnit);
            rect.SizeDelta = UISystem.DesignSize;
        }
    }

    protected override void OnCreate()
    {
        if (Owner.Get<RectTransform>() is null)
            Owner.Add<RectTransform>();
        Fit();
    }

    protected override void OnEnable() => Host.UI.Add(this);

    protected override void OnDisable() => Host.UI.Remove(this);
}

/// <summary>Where a canvas is seen.</summary>
public enum RenderMode
{
    /// <summary>Flat on the window.</summary>
    ScreenSpace,

    /// <summary>
    /// Where its controls stand in the scene, through the main camera. No mesh covers them, and they catch no pointer.
    /// </summary>
    WorldSpace,
}
