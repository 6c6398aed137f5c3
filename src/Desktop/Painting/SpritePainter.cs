using System.Numerics;
using Hexbond.Desktop.Graphics;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Flat;
using Raylib_cs;

namespace Hexbond.Desktop.Painting;

/// <summary>Draws what is flat: the interface's list, and pictures that fill the window.</summary>
internal sealed class SpritePainter(ShaderLibrary shaders, TextureCache textures, Func<CameraPicture, uint> pictures) : IDisposable
{
    private readonly SpriteBuffer _list = new();
    private readonly SpriteBuffer _whole = new();

    /// <summary>Fills everything with a picture that was drawn by the graphics card.</summary>
    public void DrawWhole(uint texture, bool upsideDown = false)
    {
        if (_whole.Count == 0)
        {
            _whole.Quad(Corner(0, 0, 0), Corner(1, 0, 0), Corner(1, 1, 1), Corner(0, 1, 1));
            _whole.Quad(Corner(0, 0, 1), Corner(1, 0, 1), Corner(1, 1, 0), Corner(0, 1, 0));
            _whole.Upload();
        }

        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Begin(Matrix4x4.Identity);
        Rlgl.EnableTexture(texture);
        _whole.Draw(upsideDown ? 6 : 0, 6);
        Rlgl.EnableColorBlend();

        static SpriteVertex Corner(int x, int y, int row) =>
            new(new Vector3(x * 2 - 1, y * 2 - 1, 0), new Vector2(x, row), uint.MaxValue);
    }

    public void Draw(DrawList list, int width, int height)
    {
        if (list.Commands.IsEmpty)
            return;
        _list.Clear();
        var vertices = list.Vertices;
        for (var i = 0; i < vertices.Length; i += 4)
            _list.Quad(Flat(vertices[i]), Flat(vertices[i + 1]), Flat(vertices[i + 2]), Flat(vertices[i + 3]));
        _list.Upload();
        Begin(new Matrix4x4(2f / width, 0, 0, 0, 0, -2f / height, 0, 0, 0, 0, 1, 0, -1, 1, 0, 1));
        Rlgl.DisableDepthTest();
        Rlgl.EnableScissorTest();
        foreach (var command in list.Commands)
        {
            var clip = command.Clip;
            Rlgl.Scissor(clip.Left, height - clip.Bottom, clip.Width, clip.Height);
            Rlgl.EnableTexture(TextureOf(command.Picture));
            _list.Draw(command.First / 4 * 6, command.Count / 4 * 6);
        }

        Rlgl.DisableScissorTest();

        static SpriteVertex Flat(in DrawVertex vertex) => new(new Vector3(vertex.Position, 0), vertex.PictureAt, vertex.Tint);
    }

    public void Dispose()
    {
        _list.Dispose();
        _whole.Dispose();
    }

    private void Begin(Matrix4x4 toScreen)
    {
        var shader = shaders.Get("Sprite", "Sprite");
        shader.Use();
        shader.Set("viewProjection", toScreen);
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
    }

    private uint TextureOf(Picture? picture) => picture switch
    {
        null => Rlgl.GetTextureIdDefault(),
        Bitmap bitmap => textures.Get(bitmap),
        CameraPicture seen => pictures(seen),
        _ => throw new NotSupportedException($"Nothing draws a {picture.GetType().Name}."),
    };
}
