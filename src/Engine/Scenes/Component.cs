namespace Hexbond.Engine.Scenes;

/// <summary>
/// Something a scene object can do. What is authored about it stands in public properties that can be written:
/// layout files set them and copies of a template take them over.
/// The hooks run in the order of their declaration; what one throws is logged and the game goes on.
/// A component that could not be created gets no further hook: it would only fail again.
/// </summary>
public abstract class Component
{
    private bool _enabled = true;
    private bool _created;
    private bool _isBroken;

    public SceneObject Owner { get; private set; } = null!;
    public EngineHost Host => Owner.Host;
    public Transform Transform => Owner.Transform;

    public bool Enabled
    {
        get => _enabled;
        set
        {
            _enabled = value;
            RefreshActive();
        }
    }

    public bool IsDestroyed { get; private set; }

    /// <summary>True between <see cref="OnEnable"/> and <see cref="OnDisable"/>.</summary>
    public bool IsRunning { get; private set; }

    internal bool IsStarted { get; private set; }

    /// <summary>Removes this component from its object.</summary>
    public void Destroy()
    {
        End();
        Owner.Forget(this);
    }

    /// <summary>Once, as soon as the object is complete in a scene, active or not.</summary>
    protected virtual void OnCreate() { }

    /// <summary>Whenever the component begins to run: it and its object, with all parents, are switched on.</summary>
    protected virtual void OnEnable() { }

    /// <summary>Once, before the first frame in which the component runs.</summary>
    protected virtual void OnStart() { }

    /// <summary>Every frame while the component runs.</summary>
    protected virtual void OnUpdate() { }

    /// <summary>Every frame while the component runs, when every update, routine and tween has had its turn.</summary>
    protected virtual void OnLateUpdate() { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    /// <summary>When the player turns to another window (true) and comes back (false).</summary>
    protected virtual void OnPause(bool paused) { }

    /// <summary>When the program ends, before anything is destroyed.</summary>
    protected virtual void OnQuit() { }

    internal void Attach(SceneObject owner) => Owner = owner;

    internal void Create()
    {
        if (_created || IsDestroyed)
            return;
        _created = true;
        IsStarted = !HookTable.HasStart(GetType());
        Host.Scenes.Hooks.Add(this);
        _isBroken = !Call(OnCreate);
    }

    /// <summary>Begins or ends to run, as the switches of component and object say now.</summary>
    internal void RefreshActive()
    {
        var run = _created && !_isBroken && _enabled && !IsDestroyed && Owner.ActiveInHierarchy;
        if (run == IsRunning)
            return;
        IsRunning = run;
        if (run && !IsStarted)
            Host.Scenes.Hooks.AddToStart(this);
        Call(run ? OnEnable : OnDisable);
    }

    internal void Start()
    {
        if (IsStarted || !IsRunning)
            return;
        IsStarted = true;
        Call(OnStart);
    }

    /// <summary>Runs the last hooks. The object still has all its components then.</summary>
    internal void End()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        RefreshActive();
        if (_created && !_isBroken)
            Call(OnDestroy);
    }

    internal void Update() => OnUpdate();

    internal void LateUpdate() => OnLateUpdate();

    internal void Pause(bool paused) => OnPause(paused);

    internal void Quit() => OnQuit();

    private bool Call(Action hook) => Host.Log.Guard(hook);
}
