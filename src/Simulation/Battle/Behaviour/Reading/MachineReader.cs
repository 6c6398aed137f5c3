using System.Text.Json;
using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.StateMachines;

namespace Hexbond.Simulation.Battle.Behaviour.Reading;

/// <summary>Reads a state machine: states by name, and the transitions that lead from one to another.</summary>
internal sealed class MachineReader(string file, JsonElement json, GraphClasses classes, Blackboard blackboard)
    : GraphReader(file, json, classes, blackboard, new FSM())
{
    /// <summary>The field by which a file is known for a state machine.</summary>
    public const string States = "states";

    private List<JsonProperty> _states = [];

    protected override bool Take(JsonProperty field)
    {
        if (field.Name != States)
            return false;
        _states = [.. Parts.ReadFields(field.Value, field.Name)];
        return true;
    }

    protected override Node ReadNodes()
    {
        // All of them first, since their transitions lead to and fro.
        foreach (var state in _states)
            Graph.Add(Create(state));
        for (var i = 0; i < _states.Count; i++)
            Fill(Graph.Nodes[i], Parts.ReadEntry(_states[i].Value, _states[i].Name));
        return Graph.Nodes is [FSMState first, ..]
            ? first
            : throw Parts.Fault(Top, "The first of the states must be one that the machine can be in.");
    }

    private Node Create(JsonProperty state)
    {
        var kind = Parts.ReadEntry(state.Value, state.Name).Name;
        if (Classes.Find(kind, typeof(FSMNode)) is not { } type)
            throw Parts.Fault(state.Name, $"There is no state {kind}.");
        var node = (FSMNode)Activator.CreateInstance(type)!;
        node.Tag = state.Name;
        return node;
    }

    private void Fill(Node node, JsonProperty entry)
    {
        var place = $"{node.Tag} > {entry.Name}";
        foreach (var field in Parts.ReadFields(entry.Value, place))
        {
            if (field.Name != "transitions")
                Parts.Fill(node, field, place);
            else
                ReadTransitions(node, field.Value, place);
        }

        if (node.OutConnections.Count > node.MaxOutConnections)
            throw Parts.Fault(place, "No transition leads away from it.");
    }

    private void ReadTransitions(Node node, JsonElement transitions, string place)
    {
        foreach (var transition in Parts.ReadList(transitions, place))
        {
            var fields = Parts.ReadFields(transition, place).ToList();
            var target = fields.Find(field => field.Name == "to").Value.ToString();
            if (Graph.Nodes.FirstOrDefault(other => other.Tag == target) is not FSMState state)
                throw Parts.Fault(place, $"There is no state \"{target}\" to go to.");
            var connection = new FSMConnection(state);
            foreach (var field in fields.Where(field => field.Name != "to"))
                Parts.Fill(connection, field, place);
            node.Connect(connection);
        }
    }
}
