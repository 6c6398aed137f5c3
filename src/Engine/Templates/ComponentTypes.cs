using System.Collections.Concurrent;
using System.Reflection;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Templates;

/// <summary>Finds the component that a template names, in whatever part of the program it is.</summary>
internal static class ComponentTypes
{
    private static readonly ConcurrentDictionary<string, Type?> Found = [];

    public static Type? Find(string name) => Found.TryGetValue(name, out var type) ? type : Remember(name);

    private static Type? Remember(string name)
    {
        Type? type = AppDomain.CurrentDomain.GetAssemblies()
            .Where(assembly => assembly == typeof(Component).Assembly || RefersToEngine(assembly))
            .SelectMany(assembly => assembly.GetTypes())
            .SingleOrDefault(type => type.Name == name && !type.IsAbstract && type.IsSubclassOf(typeof(Component))
                && !type.IsDefined(typeof(NotAuthoredAttribute)));
        // A later assembly may still bring it.
        return type is null ? null : Found[name] = type;
    }

    private static bool RefersToEngine(Assembly assembly) =>
        assembly.GetReferencedAssemblies().Any(name => name.Name == typeof(Component).Assembly.GetName().Name);
}
