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

    public StagePainter(ShaderLibrary shaders, TextureCache textures, SpritePainter sprites)
    {
        _painter = new MeshPainter(shaders, _meshes);
        _picture = new StillPicture(shaders, _painter, sprites);
        _shadows = new GroundShadows(shaders, _painter);
        _particles = new ParticlePainter(shaders, textures);
        Rlgl.SetCullFace((int)CullFace.Front);
    }

    /// <param name="target">What to draw on; none is the window.</param>
    /// <param name="inkPixels">How thick the line round figures is.</param>
    public void Draw(Stage stage, Camera camera, RenderTarget? target, float inkPixels)
    {
        Sun? sun = stage.SunOf(camera);
        Sight sight = Sight.Of(camera);
        Sort(stage, camera);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        bool hasShadows = sun is not null && sun.ShadowGround != default;
        if (hasShadows)
            _shadows.Prepare(_moving, sun!);
        if (sun is not null && _still.Count > 0)
        {
            if (target is null)
                _picture.Prepare(_still, camera, sight, sun);
            else
                _picture.PrepareShadows(_still, camera, sun);
        }

        RenderTarget.Begin(target, camera.ScreenSize);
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
