using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI.Windows;

/// <summary>Something that is shown and hidden as a whole. Once it is destroyed it has no name and no owner.</summary>
public interface IView
{
    string? Name { get; set; }
    Transform? Parent { get; }
    SceneObject? Owner { get; }
    Transform? Transform { get; }
    bool Visibility { get; set; }
    IAttributes ExtraAttributes { get; }
}

/// <summary>A view with a rectangle, which can fade in and out.</summary>
public interface IUIView : IView
{
    RectTransform? RectTransform { get; }
    float Alpha { get; set; }
    bool Interactable { get; set; }
    CanvasGroup? CanvasGroup { get; }
    IAnimation? EnterAnimation { get; set; }
    IAnimation? ExitAnimation { get; set; }
}

/// <summary>Positions a view that has just been added to a group.</summary>
public delegate void UILayout(RectTransform transform);

/// <summary>A view that holds other views.</summary>
public interface IUIViewGroup : IUIView
{
    void AddView(IUIView? view, bool worldPositionStays = false);
    void AddView(IUIView? view, UILayout? layout);
    void RemoveView(IUIView? view, bool worldPositionStays = false);
}

/// <summary>A view group that is also animated when it comes to the top, and when it is covered.</summary>
public interface IWindowView : IUIViewGroup
{
    IAnimation? ActivationAnimation { get; set; }
    IAnimation? PassivationAnimation { get; set; }
}
