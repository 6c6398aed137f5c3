using System.Reflection;
using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.Reading;

/// <summary>The nodes and tasks that files may name: every class of the kind counts as soon as it is written.</summary>
internal sealed class GraphClasses(IEnumerable<Assembly> assemblies)
{
    private readonly ILookup<string, Type> _types = assemblies
        .SelectMany(assembly => assembly.GetTypes())
        .Where(type => !type.IsAbstract
            && (type.IsAssignableTo(typeof(Node)) || type.IsAssignableTo(typeof(GraphTask))))
        .ToLookup(type => type.Name);

    /// <returns>The class of this kind and name, or null.</returns>
    public Type? Find(string name, Type kind) => _types[name].FirstOrDefault(type => type.IsAssignableTo(kind));
}
