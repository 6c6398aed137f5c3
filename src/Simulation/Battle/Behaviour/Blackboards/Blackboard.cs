using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Behaviour.Blackboards;

/// <summary>The variables of a graph and of the graphs that run inside of it.</summary>
public sealed class Blackboard
{
    private readonly OrderedDictionary<string, Variable> _variables = [];
    private readonly List<string> _addedVariables = [];

    public Blackboard()
    {
        Id = Add<int>(VariableName.EntityTreeId);
        Owner = Add<BaseEntity?>(VariableName.EntityTreeOwner);
        Creator = Add<BaseEntity?>(VariableName.EntityTreeCreator);
    }

    /// <summary>The number of the run.</summary>
    public Variable<int> Id { get; }

    /// <summary>The unit that the graph acts for.</summary>
    public Variable<BaseEntity?> Owner { get; }

    /// <summary>The unit that made the graph run.</summary>
    public Variable<BaseEntity?> Creator { get; }

    public Variable? GetVariable(string name) => _variables.GetValueOrDefault(name);

    /// <summary>Sets the variable. One that the graph does not have is added until it starts anew.</summary>
    public void SetVariableValue<T>(string name, T value)
    {
        if (GetVariable(name) is not { } variable)
        {
            variable = Add<T>(name);
            _addedVariables.Add(name);
        }

        if (variable is Variable<T> typed)
            typed.Value = value;
        else
            variable.BoxedValue = value;
    }

    public void Add(Variable variable) => _variables.Add(variable.Name, variable);

    /// <summary>Gives every variable the value that the graph starts with.</summary>
    public void RefreshVariables()
    {
        foreach (var name in _addedVariables)
            _variables.Remove(name);
        _addedVariables.Clear();
        foreach (var variable in _variables.Values)
            variable.Refresh();
    }

    private Variable<T> Add<T>(string name)
    {
        var variable = new Variable<T>(name, default!);
        Add(variable);
        return variable;
    }
}
