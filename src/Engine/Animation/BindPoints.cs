using System.Numerics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Animation;

/// <summary>
/// Named attachment points that follow a figure's bones, such as "HPRoot" over the head. Each is a scene object of its
/// own, so anything can be parented to it.
/// </summary>
public sealed class BindPoints : Component
{
    private readonly Dictionary<string, (Transform Transform, int Bone, Vector3 AtRest)> _points = [];

    public IEnumerable<string> Names => _points.Keys;

    /// <summary>Adds a point at a position in the rest pose; it follows the bone, or the figure itself (-1).</summary>
    public Transform Add(string name, Vector3 atRest, int bone = -1)
    {
        var point = Owner.AddChild(name).Transform;
        point.LocalPosition = atRest;
        _points.Add(name, (point, bone, atRest));
        return point;
    }

    public Transform? Find(string name) => _points.TryGetValue(name, out var point) ? point.Transform : null;

    protected override void OnLateUpdate()
    {
        if (Owner.Get<Animator>() is not { } animator)
            return;
        foreach (var (point, bone, atRest) in _points.Values)
        {
            if (bone < 0)
                continue;
            var skin = animator.Skin[bone];
            point.LocalPosition = Vector3.Transform(atRest, skin);
            point.LocalRotation = Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(skin));
        }
    }
}
