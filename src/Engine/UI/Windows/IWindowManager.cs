namespace Hexbond.Engine.UI.Windows;

/// <summary>A stack of windows; index 0 is the top one.</summary>
public interface IWindowManager
{
    /// <summary>A manager that isn't activated never activates its windows.</summary>
    bool Activated { get; set; }

    /// <summary>The top window, if it is visible.</summary>
    IWindow? Current { get; }

    int Count { get; }

    IEnumerator<IWindow> Visibles();
    IWindow Get(int index);
    void Add(IWindow window);
    bool Remove(IWindow window);
    IWindow RemoveAt(int index);
    bool Contains(IWindow window);
    int IndexOf(IWindow window);
    List<IWindow> Find(bool visible);
    T? Find<T>() where T : class, IWindow;
    T? Find<T>(string name) where T : class, IWindow;
    List<T> FindAll<T>() where T : class, IWindow;

    /// <summary>Empties the list at once; its windows are dismissed, without animation, in the next frame.</summary>
    void Clear();

    ITransition Show(IWindow window);
    ITransition Hide(IWindow window);
    ITransition Dismiss(IWindow window);
}
