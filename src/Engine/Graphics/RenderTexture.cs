using Hexbond.Engine.Graphics2D;

namespace Hexbond.Engine.Graphics;

/// <summary>
/// A texture that a camera renders into, to be shown in the UI: a portrait, a hero that moves in a window.
/// </summary>
public sealed class RenderTexture(int width, int height) : Texture, IDisposable
{
    public override int Width => width;
    public override int Height => height;

    /// <summary>Drawn anew every frame; otherwise only after <see cref="Refresh"/>.</summary>
    public bool IsLive { get; init; }

    /// <summary>If set, the renderer reads each new image back into it.</summary>
    public Bitmap? Pixels { get; init; }

    /// <summary>Grows with every <see cref="Refresh"/>.</summary>
    public int Version { get; private set; } = 1;

    /// <summary>Raised by the window after each drawing.</summary>
    public event Action? Drawn;

    /// <summary>The window frees its memory on this.</summary>
    public event Action<RenderTexture>? Disposed;

    public void Refresh() => Version++;

    public void NotifyDrawn() => Drawn?.Invoke();

    public void Dispose() => Disposed?.Invoke(this);
}
