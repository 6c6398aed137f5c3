using System.Collections.Concurrent;
using Hexbond.Simulation;

namespace Hexbond.Game.App.Utilities;

/// <summary>Small helpers for the whole client, by subject.</summary>
public static partial class Utility
{
    /// <summary>Finds types by name.</summary>
    public static class Assembly
    {
        private static readonly ConcurrentDictionary<string, Type> CachedTypes = [];

        /// <summary>Asked anew each time, since assemblies load when they are first needed.</summary>
        public static System.Reflection.Assembly[] GetAssemblies() => AppDomain.CurrentDomain.GetAssemblies();

        public static Type[] GetTypes() => [.. GetAssemblies().SelectMany(assembly => assembly.GetTypes())];

        public static void GetTypes(List<Type>? results)
        {
            if (results is null)
                throw new KeystoneException("Results is invalid.");
            results.Clear();
            results.AddRange(GetTypes());
        }

        /// <summary>
        /// The type of this full name, in the game itself or else in the first assembly that has one.
        /// </summary>
        public static Type? GetType(string? typeName)
        {
            if (string.IsNullOrEmpty(typeName))
                throw new KeystoneException("Type name is invalid.");
            if (CachedTypes.TryGetValue(typeName, out var type))
                return type;
            type = Type.GetType(typeName)
                ?? GetAssemblies().Select(assembly => assembly.GetType(typeName))
                    .FirstOrDefault(found => found is not null);
            return type is null ? null : CachedTypes[typeName] = type;
        }
    }
}
