using Hexbond.Desktop.Graphics;
using Hexbond.Engine.Drawing;
using Raylib_cs;

namespace Hexbond.Desktop.Painting;

/// <summary>Draws what a camera sees: still things as a picture, then shadows, figures, their ink line, and lights.</summary>
internal sealed class StagePainter(ShaderLibrary shaders, TextureCache textures, SpritePainter sprites) : IDisposable
{
    private const float InkPixels = 1.5f;
    private readonly MeshCache _meshes = new();
    private readonly List<MeshView> _still = [];
    private readonly List<MeshView> _moving = [];
    private readonly ParticlePainter _particles = new(shaders, textures);
    private readonly Sun _plainSun = new();
    private MeshPainter? _painter;
    private StillPicture? _picture;
    private GroundShadows? _shadows;

    private MeshPainter Painter => _painter ??= new MeshPainter(shaders, _meshes);

    /// <summary>The window's own view, with everything.</summary>
    public void DrawWindow(Stage stage, Camera camera)
    {
        Sort(stage, camera);
        Sight sight = Sight.Of(camera);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        if (stage.Sun is { } sun)
        {
            _shadows ??= new GroundShadows(shaders, Painter);
            _shadows.Prepare(_moving, sun);
            _picture ??= new StillPicture(shaders, Painter, sprites);
            _picture.Draw(_still, camera, sight, sun);
            _shadows.Draw(_moving, sight, sun);
        }
        DrawMoving(stage, camera, sight, InkPixels);
    }

    /// <summary>A view for a picture: still things are drawn like all others, and nothing casts a shadow.</summary>
    public void DrawPicture(Stage stage, Camera camera, float inkPixels)
    {
        Sort(stage, camera);
        _moving.AddRange(_still);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        DrawMoving(stage, camera, Sight.Of(camera), inkPixels);
    }

    public void EndFrame() => _meshes.EndFrame();

    public void Dispose()
    {
        _picture?.Dispose();
        _shadows?.Dispose();
        _particles.Dispose();
        _meshes.Dispose();
    }

    private void Sort(Stage stage, Camera camera)
    {
        _still.Clear();
        _moving.Clear();
        foreach (MeshView view in stage.Meshes)
            if ((camera.LayerMask >> view.Owner.Layer & 1) != 0)
                (view.Still ? _still : _moving).Add(view);
    }

    private void DrawMoving(Stage stage, Camera camera, Sight sight, float inkPixels)
    {
        Sun sun = stage.Sun ?? _plainSun;
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace((int)CullFace.Front);
        Rlgl.EnableDepthTest();
        Rlgl.DisableColorBlend();
        Painter.DrawMaterials(_moving, Blend.Solid, sight, sun);
        Painter.DrawInk(_moving, sight, inkPixels);
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthMask();
        Painter.DrawMaterials(_moving, Blend.Clear, sight, sun);
        Painter.DrawMaterials(_moving, Blend.Light, sight, sun);
        _particles.Draw(stage.Emitters, camera, sight);
        Rlgl.EnableDepthMask();
    }
}
