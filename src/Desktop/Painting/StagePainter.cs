using Hexbond.Desktop.Graphics;
using Hexbond.Engine.Drawing;
using Raylib_cs;

namespace Hexbond.Desktop.Painting;

/// <summary>Draws what a camera sees: still things as a picture, then shadows, figures, their ink line, and lights.</summary>
internal sealed class StagePainter : IDisposable
{
    private const float InkPixels = 1.5f;
    private readonly MeshCache _meshes = new();
    private readonly List<MeshView> _still = [];
    private readonly List<MeshView> _moving = [];
    private readonly MeshPainter _painter;
    private readonly StillPicture _picture;
    private readonly GroundShadows _shadows;
    private readonly ParticlePainter _particles;

    public StagePainter(ShaderLibrary shaders, TextureCache textures, SpritePainter sprites)
    {
        _painter = new MeshPainter(shaders, _meshes);
        _picture = new StillPicture(shaders, _painter, sprites);
        _shadows = new GroundShadows(shaders, _painter);
        _particles = new ParticlePainter(shaders, textures);
        Rlgl.SetCullFace((int)CullFace.Front);
    }

    /// <summary>The window's own view, with everything.</summary>
    public void DrawWindow(Stage stage, Camera camera)
    {
        if (stage.SunOf(camera) is not { } sun)
            return;
        Sort(stage, camera);
        Sight sight = Sight.Of(camera);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        bool hasShadows = sun.ShadowGround != default;
        if (hasShadows)
            _shadows.Prepare(_moving, sun);
        if (_still.Count > 0)
            _picture.Draw(_still, camera, sight, sun);
        if (hasShadows)
            _shadows.Draw(_moving, sight, sun);
        DrawMoving(stage, camera, sight, sun, InkPixels);
    }

    /// <summary>A view for a picture: still things are drawn like all others, and nothing casts a shadow.</summary>
    public void DrawPicture(Stage stage, Camera camera, float inkPixels)
    {
        if (stage.SunOf(camera) is not { } sun)
            return;
        Sort(stage, camera);
        _moving.AddRange(_still);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        DrawMoving(stage, camera, Sight.Of(camera), sun, inkPixels);
    }

    public void EndFrame() => _meshes.EndFrame();

    public void Dispose()
    {
        _picture.Dispose();
        _shadows.Dispose();
        _particles.Dispose();
        _meshes.Dispose();
    }

    private void Sort(Stage stage, Camera camera)
    {
        _still.Clear();
        _moving.Clear();
        foreach (MeshView view in stage.Meshes)
            if (camera.Shows(view))
                (view.Still ? _still : _moving).Add(view);
    }

    private void DrawMoving(Stage stage, Camera camera, Sight sight, Sun sun, float inkPixels)
    {
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthTest();
        Rlgl.DisableColorBlend();
        _painter.DrawMaterials(_moving, Blend.Solid, sight, sun);
        _painter.DrawInk(_moving, sight, inkPixels);
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthMask();
        _painter.DrawMaterials(_moving, Blend.Clear, sight, sun);
        _painter.DrawMaterials(_moving, Blend.Light, sight, sun);
        _particles.Draw(stage.Emitters, camera, sight);
        Rlgl.EnableDepthMask();
    }
}
