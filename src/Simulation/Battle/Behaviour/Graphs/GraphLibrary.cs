using System.Reflection;
using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Reading;

namespace Hexbond.Simulation.Battle.Behaviour.Graphs;

/// <summary>
/// All authored graphs by name. It refuses files that could not run, so a battle meets only sound ones. Nothing in it
/// changes afterwards, and worlds may share it.
/// </summary>
public sealed class GraphLibrary
{
    private readonly OrderedDictionary<string, GraphAsset> _assets = [];

    /// <param name="files">All the files, in any order.</param>
    /// <param name="moreTasks">Assemblies with nodes and tasks besides those of the simulation.</param>
    public GraphLibrary(IEnumerable<GraphFile> files, params IEnumerable<Assembly> moreTasks)
        : this(files, moreTasks, [])
    {
    }

    /// <summary>A library whose files may also declare more types of variable.</summary>
    public GraphLibrary(
        IEnumerable<GraphFile> files, IEnumerable<Assembly> moreTasks, IEnumerable<VariableType> moreTypes)
    {
        var classes = new GraphClasses(
            [typeof(GraphLibrary).Assembly, .. moreTasks], [.. VariableType.BuiltIn, .. moreTypes]);
        foreach (var file in files)
        {
            var asset = new GraphAsset(file, classes);
            if (Find(asset.Name) is { } other)
                throw new GraphException(asset.File, "tree", $"{other.File} bears the same name.");
            _assets.Add(asset.Name, asset);
        }

        foreach (var asset in _assets.Values)
            Check(asset, new Blackboard(), []);
    }

    public IEnumerable<GraphAsset> Assets => _assets.Values;

    public GraphAsset? Find(string name) => _assets.GetValueOrDefault(name);

    private void Check(GraphAsset asset, Blackboard blackboard, List<GraphAsset> outer)
    {
        var graph = asset.Read(blackboard);
        new LoadedState().Remember(graph); // refuses what it could not put back
        foreach (var node in graph.Nodes)
        {
            if (node.Nested is not { Name: not "" } nested)
                continue;
            if (Find(nested.Name) is not { } inner || inner.GraphType != nested.Type)
                throw new GraphException(asset.File, node.Name, $"There is no {nested.Type.Name} {nested.Name}.");
            if (inner == asset || outer.Contains(inner))
                throw new GraphException(asset.File, node.Name, $"{nested.Name} would run inside of itself.");
            Check(inner, blackboard, [.. outer, asset]);
        }
    }
}
