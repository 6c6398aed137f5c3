using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI.PointerInput;

/// <summary>Lets any code listen to the pointer on any object.</summary>
public sealed class PointerEvents : Component, IPointerListener
{
    private readonly List<(PointerEventKind Kind, Action<PointerEvent> Call)> _entries = [];

    /// <summary>The events of an object; it gets this component when it has none.</summary>
    public static PointerEvents Of(SceneObject owner) => owner.Get<PointerEvents>() ?? owner.Add<PointerEvents>();

    public void Add(PointerEventKind kind, Action<PointerEvent> call) => _entries.Add((kind, call));

    public void Remove(PointerEventKind kind, Action<PointerEvent> call) => _entries.Remove((kind, call));

    public void Clear() => _entries.Clear();

    public bool ListensTo(PointerEventKind kind)
    {
        foreach ((var listened, _) in _entries)
        {
            if (listened == kind)
                return true;
        }

        return false;
    }

    public void OnPointer(PointerEventKind kind, in PointerEvent e)
    {
        foreach (var (listened, call) in _entries.ToArray())
        {
            if (listened == kind)
                call(e);
        }
    }
}
