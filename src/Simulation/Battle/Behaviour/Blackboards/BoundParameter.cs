namespace Hexbond.Simulation.Battle.Behaviour.Blackboards;

/// <summary>
/// What a designer gives to a node or a task: a value of its own, or a variable that it reads and writes.
/// </summary>
public abstract class BoundParameter
{
    public abstract object? BoxedValue { get; set; }

    /// <summary>The variable that it reads and writes, or null if it has a value of its own.</summary>
    public abstract Variable? Variable { get; }

    /// <summary>The type of the values, and so of the variables that fit.</summary>
    internal abstract Type ValueType { get; }

    /// <returns>Whether the variable fits.</returns>
    public abstract bool SetTargetVariable(Variable variable);

    /// <summary>Moves the parameter's own value into a new variable of the blackboard, and binds to that.</summary>
    public Variable PromoteToVariable(Blackboard blackboard, string name)
    {
        var variable = CreateVariable(name);
        blackboard.Add(variable);
        SetTargetVariable(variable);
        return variable;
    }

    /// <summary>Makes a variable that fits, and starts with the parameter's own value.</summary>
    internal abstract Variable CreateVariable(string name);
}
