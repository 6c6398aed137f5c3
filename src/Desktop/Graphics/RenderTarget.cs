using Raylib_cs;

namespace Hexbond.Desktop.Graphics;

/// <summary>A framebuffer. Its first row is the lowest.</summary>
internal sealed unsafe class RenderTarget : IDisposable
{
    private readonly uint _buffer = Rlgl.LoadFramebuffer();
    private readonly Attachments _attachments;

    public RenderTarget(int width, int height, Attachments attachments = Attachments.ColorAndDepth)
    {
        (Width, Height, _attachments) = (width, height, attachments);
        Rlgl.EnableFramebuffer(_buffer);
        if (attachments == Attachments.Depth)
        {
            Texture = Rlgl.LoadTextureDepth(width, height, useRenderBuffer: false);
            Attach(Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D);
        }
        else
        {
            Texture = LinearTexture.Load(null, width, height);
            Attach(Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D);
        }

        if (attachments == Attachments.ColorAndDepth)
        {
            var depth = Rlgl.LoadTextureDepth(width, height, useRenderBuffer: true);
            Attach(depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer);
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
        if (_attachments != Attachments.Depth)
            Rlgl.UnloadTexture(Texture);
    }

    private void Attach(uint buffer, FramebufferAttachType slot, FramebufferAttachTextureType type) =>
        Rlgl.FramebufferAttach(_buffer, buffer, slot, type, 0);
}

/// <summary>What a render target holds. Its texture is the color, or else the depth.</summary>
internal enum Attachments
{
    ColorAndDepth,
    Color,
    Depth,
}
