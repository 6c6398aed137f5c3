using System.Numerics;
using Hexbond.Desktop.Graphics;
using Hexbond.Engine.Drawing;
using Raylib_cs;

namespace Hexbond.Desktop.Painting;

/// <summary>
/// Everything that never moves, drawn once with fine shadows at twice the size and kept as a picture. While the camera
/// moves, and for other cameras, it is drawn anew instead, more coarsely.
/// </summary>
internal sealed class StillPicture(ShaderLibrary shaders, MeshPainter meshes, SpritePainter sprites) : IDisposable
{
    private const int SunPixels = 4096;
    private const float SunSpan = 64;
    private RenderTarget? _sunDepth;
    private RenderTarget? _picture;
    private Sight _sunSight;
    private (Matrix4x4 View, int Things) _kept;
    private (Matrix4x4 View, int Things) _last;

    /// <summary>Draws the picture anew when the camera has come to rest or other things are there.</summary>
    public void Prepare(List<MeshView> views, Camera camera, Sight sight, Sun sun)
    {
        var wanted = (sight.ViewProjection, ThingsOf(views));
        var rests = wanted == _last || _picture is null;
        _last = wanted;
        if (wanted == _kept || !rests)
            return;
        DrawSunDepth(views, camera, sun);
        DrawPicture(views, camera, sight, sun);
        _kept = wanted;
    }

    /// <summary>For a camera that looks into a picture while the window shows none of these things.</summary>
    public void PrepareShadows(List<MeshView> views, Camera camera, Sun sun)
    {
        if (_sunDepth is null)
            DrawSunDepth(views, camera, sun);
    }

    /// <summary>Fills what is being drawn on with the still things.</summary>
    public void Draw(List<MeshView> views, Sight sight, Sun sun)
    {
        if (sight.ViewProjection == _kept.View)
            sprites.DrawWhole(_picture!.Texture);
        else
            DrawLive(views, sight, sun, "SUN_SHADOWS");
    }

    public void Dispose()
    {
        _sunDepth?.Dispose();
        _picture?.Dispose();
    }

    private static int ThingsOf(List<MeshView> views)
    {
        var hash = new HashCode();
        foreach (var view in views)
            hash.Add(view.Mesh);
        return hash.ToHashCode();
    }

    private void DrawSunDepth(List<MeshView> views, Camera camera, Sun sun)
    {
        var centre = camera.ScreenToGround(camera.ScreenSize / 2) ?? Vector3.Zero;
        _sunSight = Sight.From(sun.TowardsSun, centre, SunSpan);
        _sunDepth ??= new RenderTarget(SunPixels, SunPixels, depthOnly: true);
        _sunDepth.Begin();
        Rlgl.ClearScreenBuffers();
        Rlgl.EnableDepthTest();
        var shader = shaders.Get("SunDepth", "White");
        shader.Use();
        shader.Set("viewProjection", _sunSight.ViewProjection);
        foreach (var view in views)
            if (view.CastsShadow)
                meshes.Draw(shader, view, view.Mesh);
    }

    private void DrawPicture(List<MeshView> views, Camera camera, Sight sight, Sun sun)
    {
        var (width, height) = ((int)camera.ScreenSize.X, (int)camera.ScreenSize.Y);
        using var large = new RenderTarget(width * 2, height * 2);
        large.Begin();
        Paint.Clear(camera.Background);
        DrawLive(views, sight, sun, "SUN_SHADOWS FINE_SHADOWS");
        _picture?.Dispose();
        _picture = new RenderTarget(width, height);
        _picture.Begin();
        sprites.DrawWhole(large.Texture);
    }

    private void DrawLive(List<MeshView> views, Sight sight, Sun sun, string switches)
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableBackfaceCulling();
        var shader = shaders.Get("Toy", "Toy", switches);
        shader.Use();
        shader.Set("sunView", _sunSight.ViewProjection);
        shader.Set("texel", 1f / SunPixels);
        Rlgl.EnableTexture(_sunDepth!.Texture);
        meshes.DrawMaterials(views, Blend.Solid, sight, sun, switches);
    }
}
