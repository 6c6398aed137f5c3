namespace Hexbond.Simulation.Battle.Behaviour.Blackboards;

/// <summary>
/// What a designer gives to a node or a task: a value of its own, or a variable that it reads and writes.
/// </summary>
public abstract class BoundParameter
{
    public abstract object? BoxedValue { get; set; }

    /// <summary>The type of the values, and so of the variables that fit.</summary>
    internal abstract Type ValueType { get; }

    /// <returns>Whether the variable fits.</returns>
    internal abstract bool Bind(Variable variable);

    /// <summary>Makes a variable that fits, and starts with the parameter's own value.</summary>
    internal abstract Variable CreateVariable(string name);
}
