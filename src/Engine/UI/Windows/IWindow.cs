using Hexbond.Engine.Graphics2D;

namespace Hexbond.Engine.UI.Windows;

/// <summary>A screen, popup or dialog. Showing, hiding and dismissing are queued, and happen in later frames.</summary>
public interface IWindow
{
    event EventHandler? VisibilityChanged;
    event EventHandler? ActivatedChanged;
    event EventHandler? OnDismissed;
    event EventHandler<WindowStateEventArgs>? StateChanged;

    string? Name { get; set; }
    bool Created { get; }
    bool Dismissed { get; }
    bool Visibility { get; }
    bool Activated { get; }
    IWindowManager WindowManager { get; set; }
    WindowType WindowType { get; set; }

    /// <summary>From 0 to 10; of two queued popups the higher one opens first.</summary>
    int WindowPriority { get; set; }

    /// <summary>Whether the window wants a blurred copy of the screen behind it.</summary>
    bool NeedBlurBg { get; }

    CameraTypeEnum CameraType { get; }
    Bitmap? Blurbg { get; }

    void Create(IBundle? bundle = null);
    ITransition Show(bool ignoreAnimation = false);
    ITransition Hide(bool ignoreAnimation = false);
    ITransition Dismiss(bool ignoreAnimation = false);
    void SetBlurBg(Bitmap? capture);
}

/// <summary>The steps of a window that its manager's transitions drive. A failure is the task's.</summary>
public interface IManageable : IWindow
{
    Task Activate(bool ignoreAnimation);
    Task Passivate(bool ignoreAnimation);
    Task DoShow(bool ignoreAnimation);
    Task DoHide(bool ignoreAnimation);
    void DoDismiss();
}

public enum WindowType
{
    /// <summary>Stays when another window covers it.</summary>
    FULL = 0,

    /// <summary>Is dismissed by the next window that is shown over it.</summary>
    POPUP = 1,

    /// <summary>Holds back all other windows of its manager while it is on top.</summary>
    DIALOG = 2,

    /// <inheritdoc cref="DIALOG"/>
    PROGRESS = 3,

    /// <summary>Waits for its turn, by priority; only dialogs and progress windows open over it.</summary>
    QUEUED_POPUP = 4,
}

/// <summary>What is captured for a blurred background.</summary>
public enum CameraTypeEnum
{
    Scene = 0,
    UI = 1,
    Auto = 2,
}
