namespace Hexbond.Simulation.Battle.Behaviour.Blackboards;

/// <summary>A named value that the tasks of a graph share.</summary>
public abstract class Variable(string name)
{
    public event Action? ValueChanged;

    /// <summary>It has left its blackboard.</summary>
    public event Action? Destroyed;

    public string Name { get; } = name;

    /// <summary>Unique on its blackboard.</summary>
    public int ID { get; internal set; }

    /// <summary>The value as an object. Setting one of another type does nothing.</summary>
    public abstract object? BoxedValue { get; set; }

    public abstract Type ValueType { get; }

    /// <returns>Whether the value fits. If not, the variable keeps its own.</returns>
    public abstract bool TrySetValue(object? value);

    /// <summary>Makes a variable with the default value of its type.</summary>
    internal static Variable Create(string name, Type type) =>
        (Variable)Activator.CreateInstance(typeof(Variable<>).MakeGenericType(type), name, null)!;

    /// <summary>Makes this the value that the graph starts with.</summary>
    internal abstract void SetInitialValue(object? value);

    /// <summary>Back to the value that the graph starts with.</summary>
    internal abstract void Refresh();

    internal void OnDestroyed() => Destroyed?.Invoke();

    protected void OnValueChanged() => ValueChanged?.Invoke();
}
