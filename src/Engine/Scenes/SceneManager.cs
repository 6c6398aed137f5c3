namespace Hexbond.Engine.Scenes;

/// <summary>The loaded scenes. There is always at least the permanent one, which holds what outlives the others.</summary>
public sealed class SceneManager
{
    private readonly List<Scene> _loaded = [];

    internal SceneManager(EngineHost host)
    {
        Host = host;
        Hooks = new HookLoop(host.Log);
        Permanent = new Scene(this, "Permanent");
        Active = Permanent;
        _loaded.Add(Permanent);
    }

    public IReadOnlyList<Scene> Loaded => _loaded;

    /// <summary>Never unloaded: whoever has to survive a change of scenes moves here.</summary>
    public Scene Permanent { get; }

    /// <summary>Where new objects go.</summary>
    public Scene Active { get; private set; }

    internal EngineHost Host { get; }
    internal HookLoop Hooks { get; }

    /// <summary>Makes an empty object under a parent, or at the top of the active scene.</summary>
    public SceneObject Create(string name, SceneObject? parent = null) =>
        parent?.AddChild(name) ?? Active.Create(name);

    /// <summary>The first object of this name in any scene, active or not. Names may hold any character.</summary>
    public SceneObject? Find(string name) => AllObjects().FirstOrDefault(found => found.Name == name);

    /// <summary>Every component of a type in every scene.</summary>
    public IEnumerable<T> FindAll<T>(bool includeInactive = false) where T : class =>
        _loaded.SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllInChildren<T>(includeInactive));

    internal void Update() => Hooks.Update();

    internal void LateUpdate() => Hooks.LateUpdate();

    internal void Pause(bool paused) => Hooks.Pause(paused);

    internal void Quit()
    {
        Hooks.Quit();
        foreach (Scene scene in _loaded)
            scene.DestroyAll();
    }

    private IEnumerable<SceneObject> AllObjects() =>
        _loaded.SelectMany(scene => scene.Roots).SelectMany(root => root.SelfAndDescendants());
}
