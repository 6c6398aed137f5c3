using System.Numerics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Graphics;

/// <summary>
/// A perspective camera that looks along its forward axis, and draws into the window or a render texture.
/// </summary>
public sealed class Camera : StageComponent
{
    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 30;

    /// <summary>Below this aspect ratio the field of view grows, so that the sides stay in sight.</summary>
    public float MinAspect { get; set; }

    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 1000;

    /// <summary>Bit n shows the objects on layer n.</summary>
    public int LayerMask { get; set; } = -1;

    /// <summary>If set, the camera shows nothing but what is below this object.</summary>
    public SceneObject? Scope { get; set; }

    /// <summary>Of the cameras that show the window, the one with the highest priority is used.</summary>
    public int Priority { get; set; }

    public Color Background { get; set; } = Color.Clear;

    /// <summary>Where the camera draws; none means the window.</summary>
    public RenderTexture? TargetTexture { get; set; }

    /// <summary>
    /// A shear away from the viewer for each unit above the ground. A steep view shows the whole board but only the
    /// tops of heads; leaning brings faces and bodies back without moving anything on the ground.
    /// </summary>
    public float Lean { get; set; }

    /// <summary>The size of what it draws on, in pixels.</summary>
    public Vector2 ScreenSize =>
        TargetTexture is { } texture ? new Vector2(texture.Width, texture.Height) : Host.UI.WindowSize;

    /// <summary>From world space to view space: x right, y up, z ahead.</summary>
    public Matrix4x4 View
    {
        get
        {
            Vector3 ahead = Transform.Forward, up = Transform.Up;
            var away = Vector3.Normalize(new Vector3(ahead.X + up.X, 0, ahead.Z + up.Z));
            var lean = Matrix4x4.Identity;
            lean.M21 = away.X * Lean;
            lean.M23 = away.Z * Lean;
            return lean * Matrix4x4.CreateLookToLeftHanded(Transform.Position, ahead, up);
        }
    }

    /// <summary>Depth runs from 0 (near) to 1 (far).</summary>
    public Matrix4x4 Projection
    {
        get
        {
            var aspect = ScreenSize.X / ScreenSize.Y;
            var height = MathF.Tan(float.DegreesToRadians(FieldOfView) / 2) * MathF.Max(1, MinAspect / aspect);
            return Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(2 * MathF.Atan(height), aspect, Near, Far);
        }
    }

    public bool IsVisible(StageComponent component)
    {
        var above = component.Owner;
        while (Scope is not null && above is not null && above != Scope)
            above = above.Parent;
        return above is not null && (LayerMask >> component.Owner.Layer & 1) != 0;
    }

    /// <summary>The screen position in pixels from the top left corner; null for what is behind the camera.</summary>
    public Vector2? WorldToScreen(Vector3 point)
    {
        var clip = Vector4.Transform(point, View * Projection);
        return clip.W <= 0 ? null : new Vector2(1 + clip.X / clip.W, 1 - clip.Y / clip.W) / 2 * ScreenSize;
    }

    /// <summary>
    /// From an object's local x and y to the screen: the perspective at its origin, taken for all of it, which is right
    /// for something small. Null when it is nearer than the near plane.
    /// </summary>
    public Matrix3x2? PlaneToScreen(in Matrix4x4 localToWorld)
    {
        var toClip = localToWorld * View * Projection;
        var origin = toClip.W;
        if (origin.W < Near)
            return null;
        var (center, half) = (origin.AsVector2() / origin.W, new Vector2(1, -1) * ScreenSize / 2);
        return Matrix3x2.Create(Slope(toClip.X), Slope(toClip.Y), ScreenSize / 2 + center * half);

        // The derivative of the division by w.
        Vector2 Slope(Vector4 axis) => (axis.AsVector2() - center * axis.W) / origin.W * half;
    }

    /// <summary>Fractions of the picture from its lower left corner; what is behind the camera is mirrored.</summary>
    public Vector2 WorldToViewport(Vector3 point)
    {
        var clip = Vector4.Transform(point, View * Projection);
        return (new Vector2(clip.X, clip.Y) / clip.W + Vector2.One) / 2;
    }

    /// <summary>Where a pixel's ray meets the horizontal plane of the given height; null when it doesn't.</summary>
    public Vector3? ScreenToGround(Vector2 pixel, float height = 0)
    {
        if (!Matrix4x4.Invert(View * Projection, out var back))
            return null;
        var at = pixel / ScreenSize * 2 - Vector2.One;
        Vector3 near = Unproject(0), far = Unproject(1);
        var fraction = (height - near.Y) / (far.Y - near.Y);
        return fraction is > 0 and < 1 ? Vector3.Lerp(near, far, fraction) : null;

        Vector3 Unproject(float depth)
        {
            var point = Vector4.Transform(new Vector4(at.X, -at.Y, depth, 1), back);
            return point.AsVector3() / point.W;
        }
    }
}
