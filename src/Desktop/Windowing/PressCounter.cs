using Hexbond.Engine.Input;

namespace Hexbond.Desktop.Windowing;

/// <summary>
/// Counts how often each mouse button goes down. The window library only compares a button's state from frame to
/// frame, so it misses the quick tap of a touchpad; the platform is asked beside it.
/// </summary>
internal abstract class PressCounter : IDisposable
{
    private readonly int[] _presses = new int[Enum.GetValues<PointerButton>().Length];

    public int this[PointerButton button] => _presses[(int)button];

    /// <summary>For the open window. Null on a platform that can't be asked.</summary>
    public static PressCounter? Open() =>
        OperatingSystem.IsWindows() ? new Win32PressCounter()
        : OperatingSystem.IsLinux() ? X11PressCounter.Attach()
        : null;

    /// <summary>To be called after the window library has looked for input, and before the counts are read.</summary>
    public virtual void Update()
    {
    }

    public abstract void Dispose();

    protected void Count(PointerButton button) => _presses[(int)button]++;
}
