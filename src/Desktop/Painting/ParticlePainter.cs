using System.Numerics;
using Hexbond.Desktop.Graphics;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Flat;
using Hexbond.Engine.Drawing.Particles;
using Raylib_cs;

namespace Hexbond.Desktop.Painting;

/// <summary>Draws every particle of a view with one call.</summary>
internal sealed class ParticlePainter(ShaderLibrary shaders, TextureCache textures) : IDisposable
{
    // So much nearer to the camera than they are: what surrounds a figure must not vanish inside it.
    private const float BeforeFigures = 1.2f;

    private readonly SpriteBuffer _sprites = new();
    private readonly Bitmap _sheet = ParticleSheet.Paint();

    public void Draw(IReadOnlyList<ParticleEmitter> emitters, Camera camera, Sight sight)
    {
        _sprites.Clear();
        foreach (var emitter in emitters)
            if (camera.Shows(emitter))
                foreach (ref readonly var particle in emitter.Particles)
                    Add(particle, emitter, sight.View);
        if (_sprites.Count == 0)
            return;
        _sprites.Upload();
        var shader = shaders.Get("Sprite", "Sprite");
        shader.Use();
        shader.Set("viewProjection", sight.Projection);
        Rlgl.EnableTexture(textures.Get(_sheet));
        Rlgl.DisableBackfaceCulling();
        _sprites.Draw(0, _sprites.Count);
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        _sprites.Dispose();
        _sheet.Dispose();
    }

    /// <summary>Places a particle in the camera's own space, where x and y lie in the picture.</summary>
    private void Add(in Particle particle, ParticleEmitter emitter, in Matrix4x4 view)
    {
        var look = emitter.Look;
        var size = float.Lerp(look.Size, look.EndSize, particle.Age) / 2;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(particle.Angle));
        Vector3 right = new Vector3(cos, sin, 0) * size, up = new Vector3(-sin, cos, 0) * size;
        if (look.Level)
        {
            var scale = emitter.Transform.Scale;
            right = Vector3.TransformNormal(new Vector3(cos, 0, sin) * size * scale, view);
            up = Vector3.TransformNormal(new Vector3(-sin, 0, cos) * size * scale, view);
        }
        else if (look.Streak > 0)
        {
            var way = Vector3.TransformNormal(particle.Speed, view) with { Z = 0 };
            way = way.LengthSquared() < 1e-6f ? Vector3.UnitY : Vector3.Normalize(way);
            (right, up) = (way * size * look.Streak, new Vector3(-way.Y, way.X, 0) * size);
        }

        var centre = Vector3.Transform(particle.Position, view);
        if (!look.Level)
            centre.Z -= BeforeFigures;
        var (start, end) = ParticleSheet.PlaceOf(look.Sprite);
        var tint = DrawVertex.Pack(Colour.Lerp(look.Colour, look.EndColour, particle.Age) * emitter.Tint);
        if (look.Shines)
            tint &= 0x00ffffff;
        _sprites.Quad(
            new SpriteVertex(centre - right + up, start, tint),
            new SpriteVertex(centre + right + up, new Vector2(end.X, start.Y), tint),
            new SpriteVertex(centre + right - up, end, tint),
            new SpriteVertex(centre - right - up, new Vector2(start.X, end.Y), tint));
    }
}
