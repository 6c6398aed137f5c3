using Hexbond.Desktop.Graphics;
using Hexbond.Engine.Drawing;
using Raylib_cs;

namespace Hexbond.Desktop.Painting;

/// <summary>Draws what a camera sees: still things as a picture, then shadows, figures, their ink line, and lights.</summary>
internal sealed class StagePainter : IDisposable
{
    private readonly MeshCache _meshes = new();
    private readonly List<MeshView> _still = [];
    private readonly List<MeshView> _moving = [];
    private readonly MeshPainter _painter;
    private readonly StillPicture _picture;
    private readonly GroundShadows _shadows;
    private readonly ParticlePainter _particles;
    private readonly EdgeSmoother _smoother;
    private readonly SpritePainter _sprites;
    private RenderTarget? _window;

    public StagePainter(ShaderLibrary shaders, TextureCache textures, SpritePainter sprites)
    {
        _painter = new MeshPainter(shaders, _meshes);
        _picture = new StillPicture(shaders, _painter, sprites);
        _shadows = new GroundShadows(shaders, _painter);
        _particles = new ParticlePainter(shaders, textures);
        _smoother = new EdgeSmoother(shaders);
        _sprites = sprites;
        Rlgl.SetCullFace((int)CullFace.Front);
    }

    /// <summary>Fills the window with what its camera sees.</summary>
    public void DrawWindow(Stage stage, Camera camera, float inkPixels)
    {
        var (width, height) = ((int)camera.ScreenSize.X, (int)camera.ScreenSize.Y);
        if (_window?.Width != width || _window.Height != height)
        {
            _window?.Dispose();
            _window = new RenderTarget(width, height);
        }

        Draw(stage, camera, _window, inkPixels, keepsStill: true);
        RenderTarget.BeginWindow(width, height);
        _sprites.DrawWhole(_window.Texture);
        _smoother.Draw(_window, _moving, Sight.Of(camera));
    }

    /// <param name="inkPixels">How thick the line round figures is.</param>
    /// <param name="keepsStill">The camera mostly rests, so a picture of all still things is worth its memory.</param>
    public void Draw(Stage stage, Camera camera, RenderTarget target, float inkPixels, bool keepsStill = false)
    {
        var sun = stage.SunOf(camera);
        var sight = Sight.Of(camera);
        Sort(stage, camera);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        var hasShadows = sun is not null && sun.ShadowGround != default;
        if (hasShadows)
            _shadows.Prepare(_moving, sun!);
        if (sun is not null && _still.Count > 0)
        {
            if (keepsStill)
                _picture.Prepare(_still, camera, sight, sun);
            else
                _picture.PrepareShadows(_still, camera, sun);
        }

        target.Begin();
        Paint.Clear(camera.Background);
        if (sun is null)
            return;
        if (_still.Count > 0)
            _picture.Draw(_still, sight, sun);
        if (hasShadows)
            _shadows.Draw(_moving, sight, sun);
        DrawFigures(sight, sun, inkPixels);
        _particles.Draw(stage.Emitters, camera, sight);
        Rlgl.EnableDepthMask();
    }

    public void EndFrame() => _meshes.EndFrame();

    public void Dispose()
    {
        _picture.Dispose();
        _shadows.Dispose();
        _particles.Dispose();
        _smoother.Dispose();
        _window?.Dispose();
        _meshes.Dispose();
    }

    private void Sort(Stage stage, Camera camera)
    {
        _still.Clear();
        _moving.Clear();
        foreach (var view in stage.Meshes)
            if (camera.Shows(view))
                (view.Still ? _still : _moving).Add(view);
    }

    /// <summary>Leaves the depth as it is for what comes after: glass and light hide nothing.</summary>
    private void DrawFigures(Sight sight, Sun sun, float inkPixels)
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
    }
}
