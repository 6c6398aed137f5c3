using System.Text.Json;
using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Reading;

/// <summary>Builds a copy of a graph from its file, and refuses what a designer got wrong.</summary>
internal abstract class GraphReader(
    string file, JsonElement json, GraphClasses classes, Blackboard blackboard, Graph graph)
{
    /// <summary>The place of what stands beside the nodes.</summary>
    protected const string Top = "graph";

    protected Graph Graph { get; } = graph;

    protected GraphClasses Classes { get; } = classes;

    protected PartReader Parts { get; } = new(file, classes, graph, blackboard);

    public Graph Read()
    {
        foreach (var field in Parts.ReadFields(json, Top))
        {
            if (field.Name == "variables")
                Declare(field.Value);
            else if (!Take(field))
                Parts.Fill(Graph, field, Top);
        }

        // The nodes need what stands beside them, in whatever order the file has it.
        Graph.PrimeNode = ReadNodes();
        return Graph;
    }

    /// <summary>Keeps a field that holds nodes.</summary>
    /// <returns>Whether it is one.</returns>
    protected abstract bool Take(JsonProperty field);

    /// <returns>The first node to run.</returns>
    protected abstract Node ReadNodes();

    private void Declare(JsonElement variables)
    {
        foreach (var variable in Parts.ReadFields(variables, "variables"))
            Declare(variable.Name, variable.Value);
    }

    /// <summary>Reads "name": "type" or "name": { "type": value }.</summary>
    private void Declare(string name, JsonElement json)
    {
        var place = $"variable {name}";
        var hasValue = json.ValueKind == JsonValueKind.Object;
        var type = hasValue ? Parts.ReadEntry(json, place).Name : json.ToString();
        if (Classes.FindVariableType(type)?.Create(name) is not { } variable)
            throw Parts.Fault(place, $"There is no type {type}.");
        if (hasValue && Classes.FindReader(variable.ValueType) is null)
            throw Parts.Fault(place, "Only tasks can fill it.");

        if (hasValue)
            variable.SetInitialValue(Parts.ReadValue(json.GetProperty(type), variable.ValueType, place));

        // A graph that runs inside of another one uses that one's variable.
        if (blackboard.GetVariable(name) is not { } outer)
            blackboard.Add(variable);
        else if (outer.ValueType != variable.ValueType)
            throw Parts.Fault(place, "The graph around this one has a variable of this name and another type.");
    }
}
