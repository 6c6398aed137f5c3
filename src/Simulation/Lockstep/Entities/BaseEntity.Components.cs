using System.Buffers;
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

    /// <inheritdoc cref="GetComponent"/>
    public T? GetTypeComponent<T>() where T : BaseComponent => GetComponent<T>();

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

    /// <summary>All components that are a <typeparamref name="T"/> or derive from it, in their order.</summary>
    public IEnumerable<T> GetComponents<T>() where T : class => _components.OfType<T>();

    /// <summary>
    /// Adds components on top of those of the entity's class. All are initialised before any starts, and none awakes.
    /// A failure is logged and stops it; those that were added stay.
    /// </summary>
    public void AttachEntityComponent(params ReadOnlySpan<Type> components)
    {
        // Every bullet comes here, and must not allocate.
        var made = ArrayPool<BaseComponent>.Shared.Rent(components.Length);
        var i = 0;
        try
        {
            for (; i < components.Length; i++)
                made[i] = MakeComponent(components[i]);
            for (i = 0; i < components.Length; i++)
            {
                made[i].OnStart();
                made[i].Active();
                Register(made[i]);
            }
        }
        catch (Exception exception)
        {
            SimulationLog.Listener?.Error($"{GetType()} {Id}: {components[i]} could not be attached. {exception}");
        }

        ArrayPool<BaseComponent>.Shared.Return(made, clearArray: true);
    }

    public void SetData<T>(string key, T value) => ComponentData.Put(key, value);

    public T? GetSystem<T>() where T : class => World.GetSystem<T>();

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
