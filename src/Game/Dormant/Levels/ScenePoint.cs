using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Dormant.Levels;

/// <summary>The named points of a level.</summary>
public sealed class ScenePoint : Component
{
    private readonly Dictionary<string, SceneObject> _scenePointDic = [];

    public List<ScenePointData> ScenePointDatas { get; set; } = [];

    /// <summary>Of two points with one key the first counts.</summary>
    public void OnInit()
    {
        foreach (var data in ScenePointDatas)
        {
            if (data.Point is { IsDestroyed: false } point)
                _scenePointDic.TryAdd(data.Key, point);
        }
    }

    public Transform? Find(string key) =>
        _scenePointDic.GetValueOrDefault(key) is { IsDestroyed: false } point ? point.Transform : null;
}

/// <summary>Gives a point its key. It is a component, so that a copy of a level points at its own objects.</summary>
public sealed class ScenePointData : Component
{
    public string Key { get; set; } = "";

    public SceneObject? Point { get; set; }

    public string Desc { get; set; } = "";

    /// <summary>Authoring: names the point's object.</summary>
    public void UpdatePointName() => Point?.Name = $"{(Desc == "" ? "场景点" : Desc)} [{Key}]";
}
