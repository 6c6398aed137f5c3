using System.Numerics;
using Hexbond.Desktop.Graphics;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Flat;
using Raylib_cs;

namespace Hexbond.Desktop.Painting;

/// <summary>
/// Soft shadows of everything that moves. The figures are laid flat into a small picture of the ground, which then
/// darkens the ground, but only on the squares that some shadow can reach.
/// </summary>
internal sealed class GroundShadows(ShaderLibrary shaders, MeshPainter meshes) : IDisposable
{
    private const int PixelsPerUnit = 20;
    private const float SquareSize = 0.5f;
    private const float Height = 2.9f; // of the highest figure
    private const float Width = 0.8f;  // from the middle of the broadest figure to its edge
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
        int columns = (int)(ground.Z / SquareSize), rows = (int)(ground.W / SquareSize);
        Span<bool> reached = stackalloc bool[columns * rows];
        var fall = new Vector2(-sun.TowardsSun.X, -sun.TowardsSun.Z) / sun.TowardsSun.Y * Height;
        foreach (MeshView view in views)
        {
            if (!view.CastsShadow)
                continue;
            Vector3 place = view.Transform.Position;
            Reach(new Vector2(place.X - ground.X, place.Z - ground.Y) / SquareSize, fall / SquareSize, reached, columns);
        }

        _squares.Clear();
        uint tint = DrawVertex.Pack(sun.Shadow);
        for (int i = 0; i < reached.Length; i++)
        {
            if (!reached[i])
                continue;
            (int row, int column) = Math.DivRem(i, columns);
            _squares.Quad(Corner(column, row), Corner(column + 1, row), Corner(column + 1, row + 1), Corner(column, row + 1));
        }

        SpriteVertex Corner(int column, int row) => new(
            new Vector3(ground.X + column * SquareSize, 0.01f, ground.Y + row * SquareSize),
            new Vector2((float)column / columns, (float)row / rows), tint);
    }

    /// <summary>Marks the squares near the line from a figure's feet to the end of its shadow.</summary>
    private static void Reach(Vector2 feet, Vector2 fall, Span<bool> reached, int columns)
    {
        const float near = Width / SquareSize + 0.7f; // to the middle of a square that is only touched
        Vector2 low = Vector2.Min(feet, feet + fall) - new Vector2(near), high = Vector2.Max(feet, feet + fall) + new Vector2(near);
        for (int row = Math.Max(0, (int)low.Y); row <= Math.Min(reached.Length / columns - 1, (int)high.Y); row++)
        {
            for (int column = Math.Max(0, (int)low.X); column <= Math.Min(columns - 1, (int)high.X); column++)
            {
                var way = new Vector2(column + 0.5f, row + 0.5f) - feet;
                float along = Math.Clamp(Vector2.Dot(way, fall) / fall.LengthSquared(), 0, 1);
                if ((way - fall * along).Length() < near)
                    reached[row * columns + column] = true;
            }
        }
    }
}
