using Raylib_cs;

namespace Hexbond.Desktop.Graphics;

/// <summary>A framebuffer. Its first row is the lowest.</summary>
internal sealed unsafe class RenderTarget : IDisposable
{
    private readonly uint _buffer = Rlgl.LoadFramebuffer();
    private uint _color;

    public RenderTarget(int width, int height, Attachments attachments = Attachments.ColorAndDepth)
    {
        (Width, Height) = (width, height);
        Rlgl.EnableFramebuffer(_buffer);
        if (attachments == Attachments.Depth)
        {
            Texture = Rlgl.LoadTextureDepth(width, height, useRenderBuffer: false);
            Attach(Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D);
            AttachColor(LoadSpareColor());
        }
        else
        {
            Texture = LinearTexture.Load(null, width, height);
            AttachColor(Texture);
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
        if (_color == 0)
            AttachColor(LoadSpareColor());
        Rlgl.EnableFramebuffer(_buffer);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Saves its memory until the next <see cref="Begin"/>.</summary>
    public void FreeColor()
    {
        Rlgl.UnloadTexture(_color);
        _color = 0;
    }

    /// <summary>Also frees the depth that is attached.</summary>
    public void Dispose()
    {
        Rlgl.UnloadFramebuffer(_buffer);
        FreeColor();
    }

    /// <summary>
    /// macOS, and OpenGL before 4.1, refuse a depth alone. One byte a pixel is the least, and a smaller picture would
    /// cut off the depth.
    /// </summary>
    private uint LoadSpareColor() => Rlgl.LoadTexture(null, Width, Height, PixelFormat.UncompressedGrayscale, 1);

    private void AttachColor(uint texture)
    {
        _color = texture;
        Attach(texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D);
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
