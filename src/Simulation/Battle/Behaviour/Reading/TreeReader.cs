using System.Text.Json;
using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;
using Hexbond.Simulation.Battle.Behaviour.Trees;

namespace Hexbond.Simulation.Battle.Behaviour.Reading;

/// <summary>Builds a copy of a tree from its file, and refuses what a designer got wrong.</summary>
internal sealed class TreeReader
{
    private readonly BehaviourTree _tree = new();
    private readonly JsonElement _json;
    private readonly GraphClasses _classes;
    private readonly Blackboard _blackboard;
    private readonly PartReader _parts;
    private readonly List<string> _openBranches = [];
    private List<JsonProperty> _branches = [];

    public TreeReader(string file, JsonElement json, GraphClasses classes, Blackboard blackboard)
    {
        _json = json;
        _classes = classes;
        _blackboard = blackboard;
        _parts = new PartReader(file, classes, _tree, blackboard);
    }

    public BehaviourTree Read()
    {
        JsonElement? root = null;
        foreach (var field in _parts.ReadFields(_json, "tree"))
        {
            if (field.Name == "variables")
                Declare(field.Value);
            else if (field.Name == "branches")
                _branches = [.. _parts.ReadFields(field.Value, "branches")];
            else if (field.Name == "root")
                root = field.Value;
            else
                _parts.Fill(_tree, field, "tree");
        }

        // The nodes need what stands beside them, in whatever order the file has it.
        _tree.PrimeNode = ReadNode(root ?? throw _parts.Fault("tree", "The root is missing."), "root");
        return _tree;
    }

    private void Declare(JsonElement variables)
    {
        foreach (var variable in _parts.ReadFields(variables, "variables"))
            Declare(variable.Name, variable.Value);
    }

    /// <summary>Reads "name": "type" or "name": { "type": value }.</summary>
    private void Declare(string name, JsonElement json)
    {
        var place = $"variable {name}";
        var hasValue = json.ValueKind == JsonValueKind.Object;
        var type = hasValue ? _parts.ReadEntry(json, place).Name : json.ToString();
        if (VariableTypes.Create(type, name) is not { } variable)
            throw _parts.Fault(place, $"There is no type {type}.");
        if (hasValue)
            variable.SetInitialValue(_parts.ReadValue(json.GetProperty(type), variable.ValueType, place));

        // A tree that runs inside of another one uses that one's variable.
        if (_blackboard.GetVariable(name) is not { } outer)
            _blackboard.Add(variable);
        else if (outer.ValueType != variable.ValueType)
            throw _parts.Fault(place, "The tree around this one has a variable of this name and another type.");
    }

    private BTNode ReadNode(JsonElement json, string place)
    {
        if (json.ValueKind == JsonValueKind.String)
            return ReadBranch(json.GetString()!, place);
        var entry = _parts.ReadEntry(json, place);
        if (_classes.Find(entry.Name, typeof(BTNode)) is not { } type)
            return ReadLeaf(json, entry.Name, place);
        var node = (BTNode)Activator.CreateInstance(type)!;
        _tree.Add(node);
        place = $"{place} > {entry.Name}";
        if (entry.Value.ValueKind == JsonValueKind.Array)
            ReadChildren(node, entry.Value, place);
        else
            Fill(node, entry.Value, place);
        if (node.OutConnections.Count > node.MaxOutConnections)
            throw _parts.Fault(place, $"It takes no more than {node.MaxOutConnections} children.");
        if (node.GetWarningOrError() is { } fault)
            throw _parts.Fault(place, fault);
        return node;
    }

    private void Fill(BTNode node, JsonElement fields, string place)
    {
        foreach (var field in _parts.ReadFields(fields, place))
        {
            if (field.Name == "children")
                ReadChildren(node, field.Value, place);
            else if (field.Name == "child")
                node.Connect(new Connection(ReadNode(field.Value, place)));
            else
                _parts.Fill(node, field, place);
        }
    }

    private void ReadChildren(BTNode node, JsonElement children, string place)
    {
        foreach (var child in _parts.ReadList(children, place))
            node.Connect(new Connection(ReadNode(child, $"{place} {node.OutConnections.Count + 1}")));
    }

    /// <summary>A task that stands in the place of a node.</summary>
    private BTNode ReadLeaf(JsonElement json, string name, string place)
    {
        BTNode leaf;
        if (_classes.Find(name, typeof(ActionTask)) is not null)
            leaf = new ActionNode { Action = (ActionTask)_parts.ReadTask(json, typeof(ActionTask), place) };
        else if (_classes.Find(name, typeof(ConditionTask)) is not null)
            leaf = new ConditionNode { Condition = (ConditionTask)_parts.ReadTask(json, typeof(ConditionTask), place) };
        else
            throw _parts.Fault(place, $"There is no node or task {name}.");
        _tree.Add(leaf);
        return leaf;
    }

    private BTNode ReadBranch(string name, string place)
    {
        var branch = _branches.Find(branch => branch.Name == name).Value;
        if (branch.ValueKind == JsonValueKind.Undefined)
            throw _parts.Fault(place, $"There is no branch {name}.");
        if (_openBranches.Contains(name))
            throw _parts.Fault(place, $"The branch {name} leads back to itself.");
        _openBranches.Add(name);
        var node = ReadNode(branch, $"{place} > {name}");
        _openBranches.Remove(name);
        return node;
    }
}
