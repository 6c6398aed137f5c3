using Hexbond.Engine.Drawing.Flat;

namespace Hexbond.Engine.Drawing;

/// <summary>What a camera sees, to be shown in the interface: a portrait, a hero that moves in a window.</summary>
public sealed class CameraPicture(int width, int height) : Picture, IDisposable
{
    public override int Width => width;
    public override int Height => height;

    /// <summary>Drawn anew every frame; otherwise only after <see cref="Refresh"/>.</summary>
    public bool Live { get; init; }

    /// <summary>If set, a window copies each new picture into it, for whoever wants to work with the pixels.</summary>
    public Bitmap? Pixels { get; init; }

    /// <summary>Grows with every wish for a new picture.</summary>
    public int Version { get; private set; } = 1;

    /// <summary>Raised by the window after each drawing.</summary>
    public event Action? Drawn;

    /// <summary>The window frees its memory on this.</summary>
    public event Action<CameraPicture>? Disposed;

    public void Refresh() => Version++;

    public void NotifyDrawn() => Drawn?.Invoke();

    public void Dispose() => Disposed?.Invoke(this);
}
