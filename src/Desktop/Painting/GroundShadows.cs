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
    private const float SoftEdge = 0.1f;
    private readonly SpriteBuffer _squares = new();
    private RenderTarget? _coming;
    private RenderTarget? _shown;

    /// <summary>
    /// Draws the picture of the ground that the next frame will show. The one of the last frame is ready by now; to look
    /// at a picture that was only just begun would make everything wait.
    /// </summary>
    public void Prepare(List<MeshView> views, Sun sun)
    {
        var (width, depth) = ((int)sun.ShadowGround.Z * PixelsPerUnit, (int)sun.ShadowGround.W * PixelsPerUnit);
        (_coming, _shown) = (_shown, _coming);
        if (_coming?.Width != width || _coming.Height != depth)
        {
            _coming?.Dispose();
            _coming = new RenderTarget(width, depth);
        }

        _coming.Begin();
        Paint.Clear(Colour.Clear);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        var shader = shaders.Get("GroundShadow", "White");
        shader.Use();
        shader.Set("sun", sun.TowardsSun);
        shader.Set("area", sun.ShadowGround);
        foreach (var view in views)
            if (view.CastsShadow)
                meshes.Draw(shader, view, view.ShadowMesh, inkedOnly: true);
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>Lays the shadows on the ground of the view.</summary>
    public void Draw(List<MeshView> views, Sight sight, Sun sun)
    {
        ListSquares(views, sun);
        if (_squares.Count == 0 || _shown is null)
            return;
        _squares.Upload();
        var shader = shaders.Get("Sprite", "SoftShadow");
        shader.Use();
        shader.Set("viewProjection", sight.ViewProjection);
        Rlgl.EnableTexture(_shown.Texture);
        Rlgl.DisableBackfaceCulling();
        _squares.Draw(0, _squares.Count);
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        _squares.Dispose();
        _coming?.Dispose();
        _shown?.Dispose();
    }

    private void ListSquares(List<MeshView> views, Sun sun)
    {
        var ground = sun.ShadowGround;
        int columns = (int)(ground.Z / SquareSize), rows = (int)(ground.W / SquareSize);
        Span<bool> reached = stackalloc bool[columns * rows];
        foreach (var view in views)
        {
            if (!view.CastsShadow || view.ShadowMesh is not { } mesh)
                continue;
            foreach (var bounds in mesh.Bounds)
            {
                var (centre, size) = view.PlaceOf(bounds);
                var shadow = centre - sun.TowardsSun / sun.TowardsSun.Y * centre.Y;
                var radius = size / sun.TowardsSun.Y + SoftEdge;
                var onGround = new Vector2(shadow.X - ground.X, shadow.Z - ground.Y);
                Reach(onGround / SquareSize, radius / SquareSize, reached, columns);
            }
        }

        _squares.Clear();
        var tint = DrawVertex.Pack(sun.Shadow);
        for (var i = 0; i < reached.Length; i++)
        {
            if (!reached[i])
                continue;
            var (row, column) = Math.DivRem(i, columns);
            _squares.Quad(Corner(column, row), Corner(column + 1, row), Corner(column + 1, row + 1), Corner(column, row + 1));
        }

        SpriteVertex Corner(int column, int row) => new(
            new Vector3(ground.X + column * SquareSize, 0.01f, ground.Y + row * SquareSize),
            new Vector2((float)column / columns, (float)row / rows), tint);
    }

    /// <summary>Marks every square that a circle touches.</summary>
    private static void Reach(Vector2 centre, float radius, Span<bool> reached, int columns)
    {
        var lastRow = Math.Min(reached.Length / columns - 1, (int)(centre.Y + radius));
        var lastColumn = Math.Min(columns - 1, (int)(centre.X + radius));
        for (var row = Math.Max(0, (int)(centre.Y - radius)); row <= lastRow; row++)
        {
            for (var column = Math.Max(0, (int)(centre.X - radius)); column <= lastColumn; column++)
            {
                var nearest = Vector2.Clamp(centre, new Vector2(column, row), new Vector2(column + 1, row + 1));
                if (Vector2.DistanceSquared(nearest, centre) < radius * radius)
                    reached[row * columns + column] = true;
            }
        }
    }
}
