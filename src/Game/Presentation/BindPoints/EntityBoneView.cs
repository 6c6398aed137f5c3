using System.Numerics;
using Hexbond.Engine.Animation;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.BindPoints;

/// <summary>A model's bone table: its bind points by key, such as "HPRoot" over the head.</summary>
public sealed class EntityBoneView : Component
{
    private readonly Dictionary<string, Transform> _entityBones = [];

    public List<BoneData> BoneDatas { get; set; } = [];

    /// <summary>Adds a point at a position of the resting model. It follows a bone, or the model itself (-1).</summary>
    public void Add(string pointKey, Vector3 restPosition, int boneIndex = -1)
    {
        var point = Owner.AddChild(pointKey);
        point.Transform.LocalPosition = restPosition;
        BoneData data = new() { PointKey = pointKey, RestPosition = restPosition, BoneIndex = boneIndex };
        BoneDatas.Add((BoneData)point.Add(data));
    }

    /// <summary>The same table every time. Of two points with one key the first counts.</summary>
    public Dictionary<string, Transform> GetBoneData()
    {
        if (BoneDatas.Count == 0)
            _entityBones.Clear();
        else if (_entityBones.Count == 0)
            BoneDatas.ForEach(data => _entityBones.TryAdd(data.PointKey, data.Bone));
        return _entityBones;
    }

    public Transform? GetBoneById(string boneNameValue) => GetBoneData().GetValueOrDefault(boneNameValue);

    protected override void OnLateUpdate()
    {
        if (Owner.Get<Animator>() is not { } animator)
            return;
        foreach (var data in BoneDatas)
        {
            // Only the position: the stars over a stunned head stay level when it nods.
            if (data.BoneIndex >= 0)
                data.Bone.LocalPosition = Vector3.Transform(data.RestPosition, animator.Skin[data.BoneIndex]);
        }
    }
}

/// <summary>Makes its object a bind point, on which anything can be hung.</summary>
public sealed class BoneData : Component
{
    public string Desc { get; set; } = "";
    public string PointKey { get; set; } = "";
    public Transform Bone => Transform;

    /// <summary>The bone of the skeleton that carries the point, or -1.</summary>
    public int BoneIndex { get; set; } = -1;

    public Vector3 RestPosition { get; set; }
}
