using System.Collections;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Behaviour.Blackboards;

/// <summary>
/// The variables of a graph and of the graphs that run inside of it. Parameters are bound when their file is read, so
/// they keep a variable that is removed or replaced here until they are resolved again.
/// </summary>
public sealed class Blackboard
{
    private readonly OrderedDictionary<string, Variable> _variables = [];
    private readonly List<Variable> _authored = [];
    private int _lastId;
    private bool _differsFromAuthored;

    public Blackboard()
    {
        Add(Id);
        Add(Owner);
        Add(Creator);
    }

    public event Action<Variable>? OnVariableAdded;

    public event Action<Variable>? OnVariableRemoved;

    /// <summary>The number of the run.</summary>
    public Variable<int> Id { get; } = new(VariableName.EntityTreeId, 0);

    /// <summary>The unit that the graph acts for.</summary>
    public Variable<BaseEntity?> Owner { get; } = new(VariableName.EntityTreeOwner, null);

    /// <summary>The unit that made the graph run.</summary>
    public Variable<BaseEntity?> Creator { get; } = new(VariableName.EntityTreeCreator, null);

    /// <summary>Where a variable is looked for that this blackboard lacks.</summary>
    public Blackboard? Parent
    {
        get;
        set => field = value?.IsPartOf(this) == true
            ? throw new ArgumentException("A blackboard can't be its own ancestor.", nameof(value))
            : value;
    }

    public Blackboard GetRoot() => Parent?.GetRoot() ?? this;

    /// <summary>The nearest first.</summary>
    public IEnumerable<Blackboard> GetAllParents()
    {
        for (var parent = Parent; parent is not null; parent = parent.Parent)
            yield return parent;
    }

    /// <summary>Whether it is the other blackboard, or has it among its parents.</summary>
    public bool IsPartOf(Blackboard other) => other == this || GetAllParents().Contains(other);

    public Variable? GetVariable(string name) => _variables.GetValueOrDefault(name) ?? Parent?.GetVariable(name);

    public Variable<T>? GetVariable<T>(string name) =>
        _variables.GetValueOrDefault(name) as Variable<T> ?? Parent?.GetVariable<T>(name);

    /// <summary>The variable of this name, if its values are of the type.</summary>
    public Variable? GetVariable(string name, Type type) =>
        _variables.TryGetValue(name, out var variable) && variable.ValueType.IsAssignableTo(type)
            ? variable
            : Parent?.GetVariable(name, type);

    public Variable? GetVariableByID(int id) => _variables.Values.FirstOrDefault(variable => variable.ID == id);

    /// <summary>The variables whose values are of the type; all without one.</summary>
    public IEnumerable<Variable> GetVariables(Type? type = null) =>
        _variables.Values.Where(variable => type is null || variable.ValueType.IsAssignableTo(type));

    /// <summary>Sets a variable of its own, or adds one.</summary>
    /// <returns>The variable, or null if the value does not fit it.</returns>
    public Variable? SetVariableValue<T>(string name, T value)
    {
        switch (_variables.GetValueOrDefault(name))
        {
            case null:
                return AddVariable(name, value);
            case Variable<T> typed:
                typed.Value = value;
                return typed;
            case var other:
                return other.TrySetValue(value) ? other : null;
        }
    }

    /// <summary>Adds a variable of the value's type, which lasts until the next refresh.</summary>
    /// <returns>The variable, or null if the name is taken.</returns>
    public Variable? AddVariable<T>(string name, T value)
    {
        if (_variables.ContainsKey(name))
            return null;

        var variable = Variable.Create(name, typeof(T) == typeof(object) ? value?.GetType() ?? typeof(T) : typeof(T));
        variable.BoxedValue = value;
        _differsFromAuthored = true;
        return Insert(variable, ++_lastId);
    }

    /// <returns>The variable that was removed, or null.</returns>
    public Variable? RemoveVariable(string name)
    {
        if (!_variables.Remove(name, out var variable))
            return null;

        _differsFromAuthored = true;
        OnVariableRemoved?.Invoke(variable);
        variable.OnDestroyed();
        return variable;
    }

    /// <summary>Replaces a variable by one of another type, with its name and id, and its value if that fits.</summary>
    public Variable? ChangeVariableType(string name, Type type)
    {
        if (RemoveVariable(name) is not { } former)
            return null;

        var variable = Variable.Create(name, type);
        variable.BoxedValue = former.BoxedValue;
        return Insert(variable, former.ID);
    }

    /// <summary>Takes over the names and values of another blackboard, and drops what that one lacks.</summary>
    public void OverwriteFrom(Blackboard source)
    {
        foreach (var name in _variables.Keys.Except(source._variables.Keys).ToList())
            RemoveVariable(name);

        foreach (var (name, variable) in source._variables)
        {
            // A list of its own, since a refresh empties it.
            var value = variable.BoxedValue is IList list ? Activator.CreateInstance(list.GetType(), list) : null;
            value ??= variable.BoxedValue;
            if (SetVariableValue(name, value) is null)
                ChangeVariableType(name, variable.ValueType)!.BoxedValue = value;
        }
    }

    /// <summary>Adds a variable that a graph's file declares.</summary>
    public void Add(Variable variable)
    {
        _authored.Add(variable);
        Insert(variable, ++_lastId);
    }

    /// <summary>
    /// Brings back the variables and values that the graph starts with, but for those that say whose run it is.
    /// </summary>
    public void RefreshVariables() => Restore([.. _variables.Values.Where(BelongsToRun)]);

    /// <summary>Forgets everything of the last run.</summary>
    internal void Reset() => Restore([]);

    private static bool BelongsToRun(Variable variable) => variable.Name
        is VariableName.EntityTreeId or VariableName.EntityTreeOwner or VariableName.EntityTreeCreator
        or VariableName.TargetEntity or VariableName.EntityAttackIndex;

    private void Restore(Variable[] kept)
    {
        if (_differsFromAuthored)
        {
            foreach (var added in _variables.Values.Except(_authored).Except(kept).ToList())
                RemoveVariable(added.Name);

            _differsFromAuthored = kept.Length > 0;
            _variables.Clear();
            foreach (var variable in _authored)
                _variables[variable.Name] = variable;
            foreach (var variable in kept)
                _variables[variable.Name] = variable;
        }

        foreach (var variable in _authored)
        {
            if (Array.IndexOf(kept, variable) < 0)
                variable.Refresh();
        }
    }

    private Variable Insert(Variable variable, int id)
    {
        variable.ID = id;
        _variables.Add(variable.Name, variable);
        OnVariableAdded?.Invoke(variable);
        return variable;
    }
}
