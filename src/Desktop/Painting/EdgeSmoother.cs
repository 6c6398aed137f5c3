using System.Numerics;
using Hexbond.Desktop.Graphics;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Meshes;
using Raylib_cs;

namespace Hexbond.Desktop.Painting;

/// <summary>
/// Smooths the edges of figures in a finished picture, and only there: on a machine without a graphics card that costs a
/// fraction of drawing everything with several samples a pixel.
/// </summary>
internal sealed class EdgeSmoother(ShaderLibrary shaders) : IDisposable
{
    private readonly SpriteBuffer _areas = new();

    public void Draw(RenderTarget picture, IEnumerable<MeshView> figures, Sight sight)
    {
        _areas.Clear();
        foreach (var figure in figures)
            if (figure.Mesh is { } mesh)
                AddArea(figure, mesh, sight);
        if (_areas.Count == 0)
            return;
        _areas.Upload();
        var shader = shaders.Get("Sprite", "Smooth");
        shader.Use();
        shader.Set("viewProjection", Matrix4x4.Identity);
        shader.Set("pixelSize", new Vector2(1f / picture.Width, 1f / picture.Height));
        Rlgl.EnableTexture(picture.Texture);
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        _areas.Draw(0, _areas.Count);
        Rlgl.EnableColorBlend();
    }

    public void Dispose() => _areas.Dispose();

    /// <summary>The upright rectangle round a figure, from −1 to 1 over the whole picture.</summary>
    private void AddArea(MeshView figure, MeshData mesh, Sight sight)
    {
        Vector2 low = new(1), high = new(-1);
        foreach (var bounds in mesh.Bounds)
        {
            var (place, radius) = figure.PlaceOf(bounds);
            var seen = Vector4.Transform(place, sight.ViewProjection);
            var reach = new Vector2(sight.Projection.M11, sight.Projection.M22) * radius * 1.1f / seen.W;
            var centre = new Vector2(seen.X, seen.Y) / seen.W;
            (low, high) = (Vector2.Min(low, centre - reach), Vector2.Max(high, centre + reach));
        }

        (low, high) = (Vector2.Max(low, new Vector2(-1)), Vector2.Min(high, new Vector2(1)));
        if (low.X < high.X && low.Y < high.Y)
            _areas.Quad(Corner(low.X, low.Y), Corner(high.X, low.Y), Corner(high.X, high.Y), Corner(low.X, high.Y));

        static SpriteVertex Corner(float x, float y) =>
            new(new Vector3(x, y, 0), new Vector2(x + 1, y + 1) / 2, uint.MaxValue);
    }
}
