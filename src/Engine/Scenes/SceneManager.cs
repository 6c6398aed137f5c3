namespace Hexbond.Engine.Scenes;

/// <summary>
/// The loaded scenes. There is always at least the permanent one, which holds what outlives the others.
/// </summary>
public sealed class SceneManager
{
    private readonly Dictionary<string, Func<Scene, IEnumerable<float>>> _builders = [];
    private readonly Dictionary<Scene, SceneLoad> _changes = [];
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

    /// <summary>
    /// Tells how a scene is built: piece by piece, each giving the progress from 0 to 1, with a frame in between.
    /// </summary>
    public void Define(string name, Func<Scene, IEnumerable<float>> build) => _builders[name] = build;

    /// <summary>Loads a scene beside the others. What is built in one piece is complete when this returns.</summary>
    public SceneLoad Load(string name)
    {
        if (!_builders.TryGetValue(name, out var build))
            throw new InvalidOperationException($"No scene '{name}' is defined.");
        if (FindScene(name) is not null)
            throw new InvalidOperationException($"The scene '{name}' is loaded already.");
        Scene scene = new(this, name);
        SceneLoad change = new(scene);
        _loaded.Add(scene);
        _changes[scene] = change;
        change.Start(Host.Routines, build(scene));
        return change;
    }

    /// <summary>
    /// Destroys a scene with everything in it, also when it is still loading. One that isn't loaded is fine.
    /// </summary>
    public void Unload(string name)
    {
        if (FindScene(name) is not { } scene)
            return;
        if (scene == Permanent)
            throw new InvalidOperationException("The permanent scene stays.");
        _changes[scene].Cancel();
        _changes.Remove(scene);
        _loaded.Remove(scene);
        if (Active == scene)
            Active = _loaded[^1];
        scene.DestroyAll();
    }

    /// <summary>Sends new objects to another loaded scene.</summary>
    public void SetActive(string name) =>
        Active = FindScene(name) ?? throw new InvalidOperationException($"The scene '{name}' is not loaded.");

    /// <summary>Makes an empty object under a parent, or at the top of the active scene.</summary>
    public SceneObject Create(string name, SceneObject? parent = null) =>
        parent?.AddChild(name) ?? Active.Create(name);

    /// <summary>Every object of every scene, active or not.</summary>
    public IEnumerable<SceneObject> AllObjects() =>
        _loaded.SelectMany(scene => scene.Roots).SelectMany(root => root.SelfAndDescendants());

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
        foreach (var scene in _loaded)
            scene.DestroyAll();
    }

    private Scene? FindScene(string name) => _loaded.Find(scene => scene.Name == name);
}
