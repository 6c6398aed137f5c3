namespace Hexbond.Simulation.Dormant.Serialization;

/// <summary>Compares arrays that may be missing.</summary>
public static class ArrayExtention
{
    /// <summary>Whether both are null or hold equal elements. Null differs from the empty array.</summary>
    public static bool EqualsEx<T>(this T[]? first, T[]? second) =>
        first is null || second is null ? first == second : first.AsSpan().SequenceEqual(second);
}
