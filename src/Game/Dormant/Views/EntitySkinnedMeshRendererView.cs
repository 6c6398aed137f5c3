using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Dormant.Views;

/// <summary>The meshes of a model that has several, by key.</summary>
public sealed class EntitySkinnedMeshRendererView : Component
{
    private readonly Dictionary<string, MeshView> _entitySkineds = [];

    public List<SkinedData> SkinedDatas { get; set; } = [];

    /// <summary>The same table every time. Of two meshes with one key the first counts.</summary>
    public Dictionary<string, MeshView> GetSkinedData()
    {
        if (SkinedDatas.Count == 0)
            _entitySkineds.Clear();
        else if (_entitySkineds.Count == 0)
            SkinedDatas.ForEach(data => _entitySkineds.TryAdd(data.PointKey, data.Skinned));
        return _entitySkineds;
    }

    public MeshView? GetSkinedById(string boneNameValue) => GetSkinedData().GetValueOrDefault(boneNameValue);
}

/// <summary>Gives a mesh its key.</summary>
public sealed class SkinedData : Component
{
    public string Desc { get; set; } = "";
    public string PointKey { get; set; } = "";
    public MeshView Skinned { get; set; } = null!;
}
