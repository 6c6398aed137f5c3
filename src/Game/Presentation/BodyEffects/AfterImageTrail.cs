using System.Numerics;
using Hexbond.Engine.Animation;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.BodyEffects;

/// <summary>Leaves frozen copies of a model's skinned meshes behind it.</summary>
/// <param name="model">Who is copied.</param>
/// <param name="parent">What the copies hang under; the active scene without one.</param>
internal sealed class AfterImageTrail(SceneObject model, SceneObject? parent)
{
    private readonly List<MeshView> _meshes = model.GetAllInChildren<MeshView>(includeInactive: true)
        .FindAll(mesh => mesh.Owner.Get<Animator>() is not null);

    private double _lastTime;
    private Vector3 _lastPosition;

    /// <summary>Null while the trail is off.</summary>
    public AfterImageSettings? Settings { get; set; }

    public List<GhostItem> Items { get; } = [];

    public void Update()
    {
        var (now, position) = (model.Host.Clock.Time, model.Transform.Position);
        if (Settings is not { } settings || !settings.CreateEveryFrame && position == _lastPosition)
            return;
        _lastPosition = position;
        if (now - _lastTime < settings.Interval)
            return;
        _lastTime = now;

        if (Items.Count > settings.MaxCount)
        {
            Items[0].Owner.Destroy();
            return;
        }

        foreach (var mesh in _meshes)
            Items.Add(Copy(mesh, settings));
    }

    private GhostItem Copy(MeshView mesh, AfterImageSettings settings)
    {
        var copy = model.Host.Scenes.Create("AfterImage", parent);
        copy.Transform.LocalScale = settings.Scale;
        copy.Transform.Position = mesh.Transform.Position;
        copy.Transform.Rotation = mesh.Transform.Rotation;
        // Each copy is at another point of its fade, so each has a material of its own.
        var material = settings.ShadowMaterial.Copy();
        copy.Add(new MeshView
        {
            // The coarse mesh will do for something so faint, and a trail is many of them.
            Mesh = mesh.ShadowMesh,
            FrozenPose = mesh.Bones.ToArray(),
            WorldScale = mesh.WorldScale,
            Materials = [material],
            CastsShadow = false,
        });
        return (GhostItem)copy.Add(new GhostItem(Items, material, settings));
    }
}

/// <summary>How a trail of after-images looks.</summary>
/// <param name="CreateEveryFrame">Whether a model that stands still leaves copies too.</param>
/// <param name="Scale">Of a copy, whatever the model's.</param>
/// <param name="Duration">The seconds that a copy lives.</param>
/// <param name="Interval">The seconds between two copies.</param>
/// <param name="ShadowMaterial">What the copies are drawn with.</param>
/// <param name="MaxCount">Above this number the oldest copy goes instead of a new one coming.</param>
/// <param name="ColorTintName">The color of the material whose alpha fades.</param>
/// <param name="ColorTintCurve">The factor of that alpha over a copy's life, from 0 to 1.</param>
public sealed record AfterImageSettings(
    bool CreateEveryFrame, Vector3 Scale, float Duration, float Interval, Material ShadowMaterial, int MaxCount,
    string ColorTintName, Curve ColorTintCurve);
