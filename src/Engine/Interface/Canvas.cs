using System.Numerics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Interface;

/// <summary>
/// A sheet that controls are drawn on. One without a canvas above it fills the interface; one inside another can be
/// lifted above its surroundings.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>Sheets with a higher order are drawn later, wherever they are in the tree.</summary>
    public int SortingOrder { get; set; }

    protected override void OnCreate()
    {
        RectTransform rect = Owner.Get<RectTransform>() ?? Owner.Add<RectTransform>();
        if (!IsSheet)
            return;
        Transform.LocalScale = new Vector3(1 / UserInterface.PixelsPerUnit);
        rect.SizeDelta = UserInterface.DesignSize;
    }

    protected override void OnEnable() => Host.Interface.Add(this);

    protected override void OnDisable() => Host.Interface.Remove(this);

    /// <summary>True when no other canvas holds this one.</summary>
    internal bool IsSheet => Owner.Parent?.Get<RectTransform>() is null;
}
