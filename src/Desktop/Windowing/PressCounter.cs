using System.Numerics;
using Hexbond.Engine.Input;

namespace Hexbond.Desktop.Windowing;

/// <summary>
/// Hears where each mouse button goes down. The window library only compares a button's state from frame to
/// frame, so it misses the quick tap of a touchpad; the platform is asked beside it.
/// </summary>
internal abstract class PressCounter : IDisposable
{
    private readonly Queue<Vector2>[] _presses = [.. Enum.GetValues<PointerButton>().Select(_ => new Queue<Vector2>())];

    /// <summary>The places of a button's presses in the window, the oldest first. The caller takes them out.</summary>
    public Queue<Vector2> this[PointerButton button] => _presses[(int)button];

    /// <summary>For the open window. Null on a platform that can't be asked.</summary>
    public static PressCounter? Open() =>
        OperatingSystem.IsWindows() ? new Win32PressCounter()
        : OperatingSystem.IsLinux() ? X11PressCounter.Attach()
        : null;

    /// <summary>To be called after the window library has looked for input, and before the presses are read.</summary>
    public virtual void Update()
    {
    }

    public abstract void Dispose();

    protected void Count(PointerButton button, Vector2 place) => this[button].Enqueue(place);
}
