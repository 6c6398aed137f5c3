using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Data.Rows;
using Hexbond.Simulation.Lockstep.Entities;
using Hexbond.Simulation.Math;

namespace Hexbond.Simulation.Battle.Behaviour.Reading;

/// <summary>
/// The types of variables as files name them, each with the value that it starts with when none is given.
/// </summary>
internal static class VariableTypes
{
    private static readonly Dictionary<string, Func<string, Variable>> Types = new()
    {
        ["bool"] = name => new Variable<bool>(name, false),
        ["int"] = name => new Variable<int>(name, 0),
        ["number"] = name => new Variable<F64>(name, F64.Zero),
        ["text"] = name => new Variable<string>(name, ""),
        ["point"] = name => new Variable<Vector2d>(name, Vector2d.Zero),
        ["vector"] = name => new Variable<Vector3d>(name, Vector3d.Zero),
        ["entity"] = name => new Variable<BaseEntity?>(name, null),
        ["entities"] = name => new Variable<List<BaseEntity>>(name, []),
        ["buff"] = name => new Variable<DRBuff?>(name, null),
    };

    /// <returns>A new variable, or null when there is no such type.</returns>
    public static Variable? Create(string type, string name) =>
        Types.TryGetValue(type, out var create) ? create(name) : null;
}
