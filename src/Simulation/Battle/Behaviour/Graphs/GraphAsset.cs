using System.Text.Json;
using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Reading;

namespace Hexbond.Simulation.Battle.Behaviour.Graphs;

/// <summary>An authored graph, from which the copies that run are made.</summary>
public sealed class GraphAsset
{
    private readonly GraphClasses _classes;
    private readonly JsonElement _json;

    internal GraphAsset(GraphFile file, GraphClasses classes)
    {
        _classes = classes;
        File = file.Path;
        Name = System.IO.Path.GetFileNameWithoutExtension(file.Path);
        _json = Parse(file);
    }

    public string File { get; }

    public string Name { get; }

    /// <summary>Builds a graph that nobody runs yet, and adds its variables to the blackboard.</summary>
    public Graph Read(Blackboard blackboard) => new TreeReader(File, _json, _classes, blackboard).Read();

    internal Graph CreateGraph(GraphOwner owner, Graph? parentGraph)
    {
        var graph = Read(owner.Blackboard);
        graph.Bind(Name, owner, parentGraph);
        return graph;
    }


    private static JsonElement Parse(GraphFile file)
    {
        var options = new JsonDocumentOptions
        {
            AllowDuplicateProperties = false,
            AllowTrailingCommas = true,
            CommentHandling = JsonCommentHandling.Skip,
        };
        try
        {
            return JsonElement.Parse(file.Text, options);
        }
        catch (JsonException e)
        {
            throw new GraphException(file.Path, $"line {e.LineNumber + 1}", e.Message);
        }
    }
}
