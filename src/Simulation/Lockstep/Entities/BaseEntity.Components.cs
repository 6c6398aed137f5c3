using Hexbond.Simulation.Logging;

namespace Hexbond.Simulation.Lockstep.Entities;

public abstract partial class BaseEntity
{
    // The list fixes the order of every pass; the map finds a component by its exact class.
    private readonly List<BaseComponent> _components = [];
    private readonly Dictionary<Type, BaseComponent> _componentsByType = [];

    public ComponentData ComponentData { get; } = new();

    /// <summary>The component of exactly this class.</summary>
    public T? GetComponent<T>() where T : BaseComponent =>
        _componentsByType.TryGetValue(typeof(T), out var component) ? (T)component : null;

    /// <summary>The first component that is a <typeparamref name="T"/> or derives from it.</summary>
    public T? GetTypeOfComponent<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T match)
                return match;
        }

        return null;
    }

    /// <summary>Adds a component on top of those of the entity's class. It starts but does not awake.</summary>
    public void AttachEntityComponent(Type type)
    {
        try
        {
            var component = MakeComponent(type);
            component.OnStart();
            component.Active();
            Register(component);
        }
        catch (Exception exception)
        {
            SimulationLog.Listener?.Error($"{GetType()} {Id}: {type} could not be attached. {exception}");
        }
    }

    public T? GetSystem<T>() where T : class => World.GetSystem<T>();

    /// <summary>The first living entity that takes this one for an enemy.</summary>
    public BaseEntity? FindTarget() => World.EntitySystem?.FindTarget(this);

    private void InitEntityComponent()
    {
        foreach (var type in GetEntityComps())
        {
            var component = MakeComponent(type);
            component.Active();
            Register(component);
        }
    }

    private BaseComponent MakeComponent(Type type)
    {
        var component = (BaseComponent)TypedPool.Acquire(type);
        component.OnInit(this);
        return component;
    }

    private void Register(BaseComponent component)
    {
        _componentsByType.Add(component.GetType(), component);
        _components.Add(component);
    }

    private void ReleaseComponents()
    {
        foreach (var component in _components)
            TypedPool.Release(component);
        _components.Clear();
        _componentsByType.Clear();
    }
}
