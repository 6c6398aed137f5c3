namespace Hexbond.Simulation.Math;

/// <summary>The hash of a vector: each component's raw value multiplied into the last result.</summary>
internal static class ComponentHash
{
    public const int Start = unchecked((int)2166136261);

    public static int Combine(int hash, long raw) => hash * 16777619 ^ Fold(raw);

    /// <summary>One component alone.</summary>
    public static int Fold(long raw) => (int)(raw ^ raw >> 32);
}
