using System.Numerics;
using Hexbond.Engine.Drawing;

namespace Hexbond.Desktop.Painting;

/// <summary>
/// What a camera sees, in OpenGL's terms: depth runs from −1 to 1. The camera's own space stays left-handed, so what the
/// engine calls the front of a triangle is its back to OpenGL.
/// </summary>
internal readonly record struct Sight(Matrix4x4 View, Matrix4x4 Projection, Vector3 Eye, float PixelSize)
{
    private static readonly Matrix4x4 ToOpenGlDepth = Matrix4x4.Identity with { M33 = 2, M43 = -1 };

    public Matrix4x4 ViewProjection => View * Projection;

    public static Sight Of(Camera camera)
    {
        Matrix4x4.Invert(camera.View, out var fromView);
        var projection = camera.Projection;
        return new Sight(
            camera.View, projection * ToOpenGlDepth, fromView.Translation,
            2 / (projection.M22 * camera.ScreenSize.Y));
    }

    /// <summary>The view of a light that is far away, on a square of the given size.</summary>
    public static Sight From(Vector3 light, Vector3 centre, float span)
    {
        var view = Matrix4x4.CreateLookAtLeftHanded(centre + light * 100, centre, Vector3.UnitY);
        return new Sight(view, Matrix4x4.CreateOrthographicLeftHanded(span, span, 10, 200) * ToOpenGlDepth, default, 0);
    }
}
