using System.Numerics;
using Hexbond.Desktop.Graphics;
using Hexbond.Engine.Drawing;
using Raylib_cs;

namespace Hexbond.Desktop.Painting;

/// <summary>
/// Soft shadows of everything that moves. The figures are laid flat into a small picture of the ground, which then
/// darkens the ground, but only on the squares that some shadow can reach.
/// </summary>
internal sealed class GroundShadows(ShaderLibrary shaders, MeshPainter meshes) : IDisposable
{
    private const int PixelsPerUnit = 20;
    private const float Reach = 3.2f; // how far from its feet a figure's shadow may fall
    private readonly SpriteBuffer _squares = new();
    private RenderTarget? _picture;

    /// <summary>Draws the picture of the ground.</summary>
    public void Prepare(List<MeshView> views, Sun sun)
    {
        (int width, int depth) = ((int)sun.ShadowGround.Z * PixelsPerUnit, (int)sun.ShadowGround.W * PixelsPerUnit);
        if (_picture?.Width != width || _picture.Height != depth)
        {
            _picture?.Dispose();
            _picture = new RenderTarget(width, depth);
        }
        _picture.Begin();
        Paint.Clear(Colour.Clear);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        ShaderProgram shader = shaders.Get("GroundShadow", "White");
        shader.Use();
        shader.Set("sun", sun.TowardsSun);
        shader.Set("area", sun.ShadowGround);
        foreach (MeshView view in views)
            if (view.CastsShadow)
                meshes.Draw(shader, view, view.ShadowMesh);
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>Lays the shadows on the ground of the view.</summary>
    public void Draw(List<MeshView> views, Sight sight, Sun sun)
    {
        ListSquares(views, sun);
        if (_squares.Count == 0)
            return;
        _squares.Upload();
        ShaderProgram shader = shaders.Get("Sprite", "SoftShadow");
        shader.Use();
        shader.Set("viewProjection", sight.ViewProjection);
        Rlgl.EnableTexture(_picture!.Texture);
        Rlgl.DisableBackfaceCulling();
        _squares.Draw(0, _squares.Count);
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        _squares.Dispose();
        _picture?.Dispose();
    }

    private void ListSquares(List<MeshView> views, Sun sun)
    {
        Vector4 ground = sun.ShadowGround;
        (int columns, int rows) = ((int)ground.Z, (int)ground.W);
        Span<bool> reached = stackalloc bool[columns * rows];
        var fall = new Vector2(-sun.TowardsSun.X, -sun.TowardsSun.Z) / sun.TowardsSun.Y * Reach;
        foreach (MeshView view in views)
        {
            if (!view.CastsShadow)
                continue;
            Vector3 place = view.Transform.Position;
            var feet = new Vector2(place.X - ground.X, place.Z - ground.Y);
            Vector2 low = Vector2.Min(feet, feet + fall) - Vector2.One, high = Vector2.Max(feet, feet + fall) + Vector2.One;
            for (int row = Math.Max(0, (int)low.Y); row <= Math.Min(rows - 1, (int)high.Y); row++)
                for (int column = Math.Max(0, (int)low.X); column <= Math.Min(columns - 1, (int)high.X); column++)
                    reached[row * columns + column] = true;
        }

        _squares.Clear();
        uint tint = Engine.Drawing.Flat.DrawVertex.Pack(sun.Shadow);
        for (int i = 0; i < reached.Length; i++)
            if (reached[i])
                _squares.Quad(
                    Corner(i % columns, i / columns), Corner(i % columns + 1, i / columns),
                    Corner(i % columns + 1, i / columns + 1), Corner(i % columns, i / columns + 1));

        SpriteVertex Corner(int x, int z) => new(
            new Vector3(ground.X + x, 0.01f, ground.Y + z), new Vector2((float)x / columns, (float)z / rows), tint);
    }
}
