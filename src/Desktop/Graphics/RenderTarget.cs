using Raylib_cs;

namespace Hexbond.Desktop.Graphics;

/// <summary>A framebuffer with its own depth. Its first row is the lowest.</summary>
internal sealed unsafe class RenderTarget : IDisposable
{
    private readonly uint _buffer = Rlgl.LoadFramebuffer();
    private readonly uint _depth;

    /// <param name="depthOnly">Keeps the depth as the texture, and no colors.</param>
    public RenderTarget(int width, int height, bool depthOnly = false)
    {
        (Width, Height) = (width, height);
        Rlgl.EnableFramebuffer(_buffer);
        _depth = Rlgl.LoadTextureDepth(width, height, !depthOnly);
        Rlgl.FramebufferAttach(
            _buffer, _depth, FramebufferAttachType.Depth,
            depthOnly ? FramebufferAttachTextureType.Texture2D : FramebufferAttachTextureType.Renderbuffer, 0);
        if (depthOnly)
        {
            Texture = _depth;
        }
        else
        {
            Texture = LinearTexture.Load(null, width, height);
            Rlgl.FramebufferAttach(
                _buffer, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        }

        if (!Rlgl.FramebufferComplete(_buffer))
            throw new InvalidOperationException($"The graphics card refuses a framebuffer of {width} x {height}.");
        Rlgl.DisableFramebuffer();
    }

    public int Width { get; }
    public int Height { get; }
    public uint Texture { get; }

    /// <summary>Binds the window's framebuffer.</summary>
    public static void BeginWindow(int width, int height)
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, width, height);
    }

    /// <summary>Binds this framebuffer.</summary>
    public void Begin()
    {
        Rlgl.EnableFramebuffer(_buffer);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Also frees the depth that is attached.</summary>
    public void Dispose()
    {
        Rlgl.UnloadFramebuffer(_buffer);
        if (Texture != _depth)
            Rlgl.UnloadTexture(Texture);
    }
}
