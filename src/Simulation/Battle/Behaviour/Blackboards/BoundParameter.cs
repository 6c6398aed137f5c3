using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Blackboards;

/// <summary>
/// What a designer gives to a node or a task: a value of its own, or a variable that it reads and writes.
/// </summary>
public abstract class BoundParameter
{
    private const char DynamicMark = '_';

    /// <summary>It was bound to another variable. Listeners last for one run of its graph, like the binding.</summary>
    public event Action<Variable>? VariableChanged;

    /// <summary>
    /// The name of its variable, or null if it has a value of its own. With a name that is not bound it drops what is
    /// written to it.
    /// </summary>
    [field: KeptBetweenRuns]
    public string? Name { get; set; }

    /// <summary>Whether it is meant to have no variable and to keep no value.</summary>
    public bool IsNone => Name == "";

    /// <summary>Whether its variable needs no declaration.</summary>
    public bool IsPresumedDynamic => Name is [DynamicMark, ..];

    public abstract object? BoxedValue { get; set; }

    /// <summary>The variable that it reads and writes, or null if it has a value of its own.</summary>
    public abstract Variable? Variable { get; }

    /// <summary>The type of the values, and so of the variables that fit.</summary>
    internal abstract Type ValueType { get; }

    /// <summary>Binds every parameter of a node or a task that has a name.</summary>
    public static void SetBBFields(object target, Blackboard blackboard)
    {
        foreach (var property in target.GetType().GetProperties())
        {
            if (property.PropertyType.IsAssignableTo(typeof(BoundParameter)))
                ((BoundParameter?)property.GetValue(target))?.ResolveReference(blackboard);
        }
    }

    /// <summary>Binds to the variable of its name. A graph's next run begins with the bindings of its file.</summary>
    /// <param name="blackboard">Where to look.</param>
    /// <param name="useID">Whether to look first for the id of the variable that it has had so far.</param>
    /// <returns>Whether there is a variable that fits.</returns>
    public bool ResolveReference(Blackboard blackboard, bool useID = false)
    {
        if (Name is null or "")
            return false;

        var variable = useID && Variable is { } former ? blackboard.GetVariableByID(former.ID) : null;
        variable ??= blackboard.GetVariable(Name);
        if (variable is null && IsPresumedDynamic)
            variable = PromoteToVariable(blackboard, Name);

        return variable is not null && SetTargetVariable(variable);
    }

    /// <returns>Whether the variable fits.</returns>
    public bool SetTargetVariable(Variable variable)
    {
        if (variable == Variable)
            return true;
        if (!TryBind(variable))
            return false;

        VariableChanged?.Invoke(variable);
        return true;
    }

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

    private protected abstract bool TryBind(Variable variable);
}
