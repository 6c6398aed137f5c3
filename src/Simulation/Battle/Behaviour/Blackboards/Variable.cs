namespace Hexbond.Simulation.Battle.Behaviour.Blackboards;

/// <summary>A named value that the tasks of a graph share.</summary>
public abstract class Variable(string name)
{
    public event Action? ValueChanged;

    public string Name { get; } = name;

    /// <summary>The value as an object. Setting one of another type does nothing.</summary>
    public abstract object? BoxedValue { get; set; }

    internal abstract Type ValueType { get; }

    /// <summary>Makes this the value that the graph starts with.</summary>
    internal abstract void SetInitialValue(object? value);

    /// <summary>Back to the value that the graph starts with.</summary>
    internal abstract void Refresh();

    protected void OnValueChanged() => ValueChanged?.Invoke();
}
