using System.Reflection;
using Hexbond.Engine.Scenes;
using Hexbond.Game.App.Utilities;
using Hexbond.Simulation;

namespace Hexbond.Game.Dormant.Levels.Triggers;

/// <summary>Finds the classes of triggers for the authoring commands.</summary>
internal static class TriggerTypes
{
    public static IEnumerable<(string Text, string Value)> List(Type typeBase, IEnumerable<string> assemblyNames) =>
        from type in assemblyNames.SelectMany(TypesIn)
        where type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeBase)
        let attribute = type.GetCustomAttribute<TriggerAttribute>()
        where attribute is not null
        select (attribute.TriggerName, type.FullName!);

    /// <param name="typeName">The full name of a component's class.</param>
    /// <param name="kind">What the error calls it.</param>
    public static Type Require(string typeName, string kind) =>
        Utility.Assembly.GetType(typeName) is { } type && type.IsAssignableTo(typeof(Component))
            ? type
            : throw new KeystoneException($"没有找到类型为[{typeName}]的{kind}..");

    private static Type[] TypesIn(string assemblyName)
    {
        try
        {
            return Assembly.Load(assemblyName).GetTypes();
        }
        catch (Exception exception) when (exception is IOException or BadImageFormatException)
        {
            return [];
        }
    }
}

/// <summary>Offers a kind of trigger to authors, under this name.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class TriggerAttribute(string key) : Attribute
{
    public string TriggerName => key;
}

/// <summary>Gives a function of a level a key.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class FunctionAttribute(string key) : Attribute
{
    public string FunctionKey => key;
}
