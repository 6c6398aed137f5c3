using System.Reflection;
using System.Text.Json;
using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.Reading;

/// <summary>
/// The nodes, tasks and types of variable that files may name. Every node or task counts as soon as it is written.
/// </summary>
internal sealed class GraphClasses(IEnumerable<Assembly> assemblies, List<VariableType> variableTypes)
{
    private readonly ILookup<string, Type> _types = assemblies
        .SelectMany(assembly => assembly.GetTypes())
        .Where(type => !type.IsAbstract
            && (type.IsAssignableTo(typeof(Node)) || type.IsAssignableTo(typeof(GraphTask))))
        .ToLookup(type => type.Name);

    /// <returns>The class of this kind and name, or null.</returns>
    public Type? Find(string name, Type kind) => _types[name].FirstOrDefault(type => type.IsAssignableTo(kind));

    public VariableType? FindVariableType(string name) => variableTypes.Find(type => type.Name == name);

    /// <returns>What reads a value of this type from a file, or null if no file can write one down.</returns>
    public Func<JsonElement, object?>? FindReader(Type type) => PlainValues.Knows(type)
        ? json => PlainValues.Read(json, type)
        : variableTypes.Find(variableType => variableType.Type == type)?.Read;
}
