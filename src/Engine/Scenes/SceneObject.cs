namespace Hexbond.Engine.Scenes;

/// <summary>A node of the scene graph: a name, a transform, children and components.</summary>
public sealed class SceneObject
{
    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];
    private Scene? _scene;

    public SceneObject(EngineHost host, string name)
    {
        Host = host;
        Name = name;
        Transform = new Transform(this);
    }

    public EngineHost Host { get; }
    public Transform Transform { get; }
    public string Name { get; set; }
    public string Tag { get; set; } = "";
    public int Layer { get; set; }

    /// <summary>This object's own switch.</summary>
    public bool Active
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            RefreshActive();
        }
    } = true;

    /// <summary>True when this object and all above it are switched on.</summary>
    public bool ActiveInHierarchy => Active && !IsDestroyed && (Parent is null || Parent.ActiveInHierarchy);

    public bool IsDestroyed { get; private set; }
    public Scene? Scene => Parent is null ? _scene : Parent.Scene;
    public SceneObject? Parent { get; private set; }
    public ReadOnlyListView<SceneObject> Children => new(_children);
    public ReadOnlyListView<Component> Components => new(_components);

    /// <summary>The index among the parent's children; written values are clamped.</summary>
    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null)
                return;
            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
        }
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    /// <summary>Adds a component whose values are already set.</summary>
    public Component Add(Component component)
    {
        ObjectDisposedException.ThrowIf(IsDestroyed, this);
        component.Attach(this);
        _components.Add(component);
        if (Scene is not null)
        {
            component.Create();
            component.RefreshActive();
        }

        return component;
    }

    public T? Get<T>() where T : class
    {
        // A plain loop: this runs many times in every frame and must not allocate.
        foreach (var component in _components)
        {
            if (component is T found)
                return found;
        }

        return null;
    }

    public T GetOrAddComponent<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    public Component GetOrAddComponent(Type type) =>
        _components.Find(type.IsInstanceOfType) ?? Add((Component)Activator.CreateInstance(type)!);

    public SceneObject AddChild(string name)
    {
        SceneObject child = new(Host, name);
        child.SetParent(this, keepWorldTransform: false);
        return child;
    }

    /// <summary>Moves this object under another, or to the top of its scene, as the last child.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldTransform = true)
    {
        for (var above = parent; above is not null; above = above.Parent)
        {
            if (above == this)
                throw new InvalidOperationException($"'{Name}' can't go under '{parent!.Name}', which is part of it.");
        }

        if (parent is not null)
            ObjectDisposedException.ThrowIf(parent.IsDestroyed, parent);
        Attach(parent, parent is null ? Scene : null, keepWorldTransform);
    }

    /// <summary>Moves this object to the top of a scene.</summary>
    public void MoveToScene(Scene scene) => Attach(null, scene, keepWorldTransform: true);

    /// <summary>Makes a living copy with all children and the authored values of all components.</summary>
    public SceneObject Instantiate(SceneObject? parent = null)
    {
        var copy = new TemplateCopy().Make(this);
        if (parent is null)
            copy.MoveToScene(Host.Scenes.Active);
        else
            copy.SetParent(parent, keepWorldTransform: false);
        return copy;
    }

    /// <summary>
    /// Ends this object and everything below it at once; whoever still holds it sees <see cref="IsDestroyed"/>.
    /// </summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        var all = this.SelfAndDescendants();
        foreach (var one in all)
            one.IsDestroyed = true;
        foreach (var one in all)
            one.RefreshComponents();
        foreach (var one in all)
        {
            foreach (var component in one._components.ToArray())
                component.End();
        }

        Leave();
    }

    internal void Forget(Component component) => _components.Remove(component);

    private void Attach(SceneObject? parent, Scene? scene, bool keepWorldTransform)
    {
        ObjectDisposedException.ThrowIf(IsDestroyed, this);
        var wasAlive = Scene is not null;
        if (wasAlive && scene is null && parent?.Scene is null)
            throw new InvalidOperationException($"'{Name}' lives in a scene and can't become part of a template.");

        var pose = keepWorldTransform ? Transform.WorldPose : default;
        Leave();
        Parent = parent;
        _scene = scene;
        parent?._children.Add(this);
        scene?.Add(this);
        Transform.MarkDirty();
        if (keepWorldTransform)
            Transform.WorldPose = pose;
        if (Scene is not null && !wasAlive)
            Create();
        RefreshActive();
    }

    private void Leave()
    {
        Parent?._children.Remove(this);
        _scene?.Remove(this);
    }

    private void Create()
    {
        foreach (var one in this.SelfAndDescendants())
        {
            foreach (var component in one._components.ToArray())
                component.Create();
        }
    }

    private void RefreshActive()
    {
        foreach (var one in this.SelfAndDescendants())
            one.RefreshComponents();
    }

    private void RefreshComponents()
    {
        foreach (var component in _components.ToArray())
            component.RefreshActive();
    }
}
