using System.Text.Json;
using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;
using Hexbond.Simulation.Battle.Behaviour.Trees;

namespace Hexbond.Simulation.Battle.Behaviour.Reading;

/// <summary>Reads a tree: nodes inside of nodes, from the root on.</summary>
internal sealed class TreeReader(string file, JsonElement json, GraphClasses classes, Blackboard blackboard)
    : GraphReader(file, json, classes, blackboard, new BehaviourTree())
{
    private readonly List<string> _openBranches = [];
    private readonly List<BTNode> _inactiveNodes = [];
    private List<JsonProperty> _branches = [];
    private JsonElement? _root;

    protected override bool Take(JsonProperty field)
    {
        if (field.Name == "branches")
            _branches = [.. Parts.ReadFields(field.Value, field.Name)];
        else if (field.Name == "root")
            _root = field.Value;
        else
            return false;
        return true;
    }

    protected override Node ReadNodes() =>
        ReadNode(_root ?? throw Parts.Fault(Top, "The root is missing."), "root");

    private BTNode ReadNode(JsonElement json, string place)
    {
        if (json.ValueKind == JsonValueKind.String)
            return ReadBranch(json.GetString()!, place);
        var entry = Parts.ReadEntry(json, place);
        if (Classes.Find(entry.Name, typeof(BTNode)) is not { } type)
            return ReadLeaf(json, entry.Name, place);
        var node = (BTNode)Activator.CreateInstance(type)!;
        Graph.Add(node);
        place = $"{place} > {entry.Name}";
        if (entry.Value.ValueKind == JsonValueKind.Array)
            ReadChildren(node, entry.Value, place);
        else
            Fill(node, entry.Value, place);
        if (node.OutConnections.Count > node.MaxOutConnections)
            throw Parts.Fault(place, $"It takes no more than {node.MaxOutConnections} children.");
        if (node.GetWarningOrError() is { } fault)
            throw Parts.Fault(place, fault);
        return node;
    }

    private void Fill(BTNode node, JsonElement fields, string place)
    {
        foreach (var field in Parts.ReadFields(fields, place))
        {
            if (field.Name == "children")
                ReadChildren(node, field.Value, place);
            else if (field.Name == "child")
                Connect(node, ReadNode(field.Value, place));
            else if (field.Name == "isActive")
                ReadIsActive(node, field.Value, place);
            else
                Parts.Fill(node, field, place);
        }
    }

    private void ReadChildren(BTNode node, JsonElement children, string place)
    {
        foreach (var child in Parts.ReadList(children, place))
            Connect(node, ReadNode(child, $"{place} {node.OutConnections.Count + 1}"));
    }

    /// <summary>The field stands in a node, but switches the connection that leads there.</summary>
    private void ReadIsActive(BTNode node, JsonElement json, string place)
    {
        if (Parts.ReadValue(json, typeof(bool), place) is false)
            _inactiveNodes.Add(node);
    }

    private void Connect(BTNode parent, BTNode child) =>
        parent.Connect(new Connection(child) { IsActive = !_inactiveNodes.Contains(child) });

    /// <summary>A task that stands in the place of a node.</summary>
    private BTNode ReadLeaf(JsonElement json, string name, string place)
    {
        BTNode leaf;
        if (Classes.Find(name, typeof(ActionTask)) is not null)
            leaf = new ActionNode { Action = (ActionTask)Parts.ReadTask(json, typeof(ActionTask), place) };
        else if (Classes.Find(name, typeof(ConditionTask)) is not null)
            leaf = new ConditionNode { Condition = (ConditionTask)Parts.ReadTask(json, typeof(ConditionTask), place) };
        else
            throw Parts.Fault(place, $"There is no node or task {name}.");
        Graph.Add(leaf);
        return leaf;
    }

    private BTNode ReadBranch(string name, string place)
    {
        var branch = _branches.Find(branch => branch.Name == name).Value;
        if (branch.ValueKind == JsonValueKind.Undefined)
            throw Parts.Fault(place, $"There is no branch {name}.");
        if (_openBranches.Contains(name))
            throw Parts.Fault(place, $"The branch {name} leads back to itself.");
        _openBranches.Add(name);
        var node = ReadNode(branch, $"{place} > {name}");
        _openBranches.Remove(name);
        return node;
    }
}
