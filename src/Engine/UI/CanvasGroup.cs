using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI;

/// <summary>Sets opacity, interactivity and raycast blocking for this object and everything below it.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>False: the controls inside can't be pressed.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>False: the pointer goes through to what lies behind.</summary>
    public bool BlocksRaycasts { get; set; } = true;
}
