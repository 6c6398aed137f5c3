using System.Numerics;

namespace Hexbond.Engine.Scenes;

/// <summary>Position, rotation and scale, in local and in world space. Left-handed, y up, z ahead.</summary>
public sealed class Transform
{
    private readonly SceneObject _owner;
    private Matrix4x4 _localToWorld;
    private bool _dirty = true;
    private Vector3? _writtenAngles;

    internal Transform(SceneObject owner) => _owner = owner;

    public SceneObject Owner => _owner;

    public Vector3 LocalPosition { get; set => Set(ref field, value); }

    public Quaternion LocalRotation
    {
        get;
        set
        {
            _writtenAngles = null;
            Set(ref field, value);
        }
    } = Quaternion.Identity;

    public Vector3 LocalScale { get; set => Set(ref field, value); } = Vector3.One;

    /// <summary>Degrees about x, y and z; reads back as it was written.</summary>
    public Vector3 LocalEulerAngles
    {
        get => _writtenAngles ?? Euler.AnglesOf(LocalRotation);
        set
        {
            LocalRotation = Euler.ToRotation(value);
            _writtenAngles = value;
        }
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent?.ToLocalPoint(value) ?? value;
    }

    public Quaternion Rotation
    {
        get => Parent is { } parent ? parent.Rotation * LocalRotation : LocalRotation;
        set => LocalRotation = Parent is { } parent ? Quaternion.Inverse(parent.Rotation) * value : value;
    }

    /// <summary>Degrees about the axes of the world; reads back as written while no parent is rotated.</summary>
    public Vector3 EulerAngles
    {
        get => IsParentTurned ? Euler.AnglesOf(Rotation) : LocalEulerAngles;
        set
        {
            if (IsParentTurned)
                Rotation = Euler.ToRotation(value);
            else
                LocalEulerAngles = value;
        }
    }

    /// <summary>The scale as the world sees it, true as long as no rotated parent is scaled unevenly.</summary>
    public Vector3 Scale => Parent is { } parent ? parent.Scale * LocalScale : LocalScale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>For row vectors: a world point is the local point times this.</summary>
    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (!_dirty)
                return _localToWorld;
            var local = Matrix4x4.CreateScale(LocalScale) * Matrix4x4.CreateFromQuaternion(LocalRotation);
            local.Translation = LocalPosition;
            _localToWorld = Parent is { } parent ? local * parent.LocalToWorld : local;
            _dirty = false;
            return _localToWorld;
        }
    }

    private Transform? Parent => _owner.Parent?.Transform;

    private bool IsParentTurned => Parent is { } parent && parent.Rotation != Quaternion.Identity;

    public Vector3 ToWorldPoint(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    /// <summary>From world space to local space; with a scale of zero, the transform's own origin.</summary>
    public Vector3 ToLocalPoint(Vector3 world) =>
        Matrix4x4.Invert(LocalToWorld, out var worldToLocal) ? Vector3.Transform(world, worldToLocal) : default;

    /// <summary>Rotates so that the forward axis points at a world position.</summary>
    public void LookAt(Vector3 target)
    {
        var direction = target - Position;
        var heading = MathF.Atan2(direction.X, direction.Z) * 180 / MathF.PI;
        var pitch = -MathF.Atan2(direction.Y, MathF.Sqrt(direction.X * direction.X + direction.Z * direction.Z))
            * 180 / MathF.PI;
        Rotation = Euler.ToRotation(new Vector3(pitch, heading, 0));
    }

    internal (Vector3 Position, Quaternion Rotation, Vector3 Scale) WorldPose
    {
        get => (Position, Rotation, Scale);
        set
        {
            Position = value.Position;
            Rotation = value.Rotation;
            // Below a parent without extent no scale is right; the old one survives until the parent grows again.
            var outer = Parent?.Scale ?? Vector3.One;
            if (outer is { X: not 0, Y: not 0, Z: not 0 })
                LocalScale = value.Scale / outer;
        }
    }

    internal void CopyFrom(Transform other)
    {
        LocalPosition = other.LocalPosition;
        LocalRotation = other.LocalRotation;
        LocalScale = other.LocalScale;
        _writtenAngles = other._writtenAngles;
    }

    /// <summary>Called when this or anything above it moved.</summary>
    internal void MarkDirty()
    {
        if (_dirty)
            return;
        _dirty = true;
        foreach (var child in _owner.Children)
            child.Transform.MarkDirty();
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        MarkDirty();
    }
}
