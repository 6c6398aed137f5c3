using Hexbond.Engine;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Dormant.Physics.SceneTools;

/// <summary>The collider markers that have started since the last game was cleared.</summary>
[NotAuthored]
public sealed class SceneMapData : Component
{
    private readonly List<BaseColliderMarker> _walls = [];
    private readonly List<BaseColliderMarker> _triggers = [];
    private GameEntry? _gameEntry;

    public IReadOnlyList<BaseColliderMarker> WallColliderMonos => _walls;

    public IReadOnlyList<BaseColliderMarker> TriggerColliderMonos => _triggers;

    /// <summary>An engine's registry, made in the active scene if there is none.</summary>
    public static SceneMapData Instance(EngineHost host) =>
        host.Scenes.Loaded.SelectMany(scene => scene.Roots).Select(root => root.Get<SceneMapData>())
            .FirstOrDefault(registry => registry is not null)
        ?? host.Scenes.Create(nameof(SceneMapData)).Add<SceneMapData>();

    public void AddWallColliderMarker(BaseColliderMarker marker) => _walls.Add(marker);

    public void AddTriggerColliderMarker(BaseColliderMarker marker) => _triggers.Add(marker);

    public void Shutdown()
    {
        _walls.Clear();
        _triggers.Clear();
        Owner.Destroy();
    }

    protected override void OnCreate()
    {
        _gameEntry = Host.Services.TryResolve<GameEntry>();
        _gameEntry?.Game.Cleared += OnGameCleared;
    }

    protected override void OnDestroy() => _gameEntry?.Game.Cleared -= OnGameCleared;

    /// <summary>The next level's markers register anew.</summary>
    private void OnGameCleared()
    {
        if (_gameEntry is { TrueGame: true })
            Shutdown();
    }
}
