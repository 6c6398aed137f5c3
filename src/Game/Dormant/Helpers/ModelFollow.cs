using System.Numerics;
using Hexbond.Engine.Animation;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Dormant.Helpers;

/// <summary>Trails another object as on a leash, and closes up along a curve when the leash is slack.</summary>
public sealed class ModelFollow : Component
{
    private const float Arrived = 0.02f;

    private float _time;

    public SceneObject? Target { get; set; }

    /// <summary>The fraction of the distance that a frame covers, by the seconds since the leash went slack.</summary>
    public Curve AnimationCurve { get; set; } = new();

    /// <summary>The length of the leash.</summary>
    public float Threshold { get; set; }

    protected override void OnUpdate()
    {
        if (Target?.Transform is not { } target)
            return;
        var distance = Vector3.Distance(Transform.Position, target.Position);
        if (distance > Threshold)
            Transform.Position = Vector3.Lerp(target.Position, Transform.Position, Threshold / distance);
        if (distance > Threshold || distance < Arrived)
        {
            _time = 0;
            return;
        }

        _time += Host.Clock.DeltaTime;
        var fraction = Math.Clamp(AnimationCurve.Evaluate(_time), 0, 1);
        Transform.Position = Vector3.Lerp(Transform.Position, target.Position, fraction);
        Transform.Rotation = Quaternion.Lerp(Transform.Rotation, target.Rotation, fraction);
    }
}

/// <summary>
/// Sets how often a texture repeats along a beam: as often as another object is long, so that it never looks
/// stretched. No shader reads it yet.
/// </summary>
public sealed class TilingFollowScale : Component
{
    private const string TextureScale = "_MainTex";

    private Vector4 _initSize;

    public SceneObject Parent { get; set; } = null!;
    public MeshView Renderer { get; set; } = null!;

    protected override void OnCreate() =>
        _initSize = Renderer.Materials[0].Vectors.GetValueOrDefault(TextureScale, new Vector4(1, 1, 0, 0));

    protected override void OnUpdate() =>
        Renderer.Materials[0].Set(TextureScale, _initSize with { X = Parent.Transform.LocalScale.Z });
}
