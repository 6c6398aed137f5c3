namespace Hexbond.Simulation.Math;

/// <summary>
/// The number of the whole simulation: 64 bits, 32 of them after the point. Everything is defined on
/// <see cref="Raw"/>, so that every machine computes the same bits. Overflow wraps.
/// </summary>
public readonly partial struct F64 : IComparable<F64>, IEquatable<F64>
{
    /// <summary>How many bits stand after the point.</summary>
    internal const int FractionBits = 32;

    private const long OneRaw = 1L << FractionBits;
    private const long HalfRaw = OneRaw >> 1;
    private const long FractionMask = OneRaw - 1;

    /// <summary>The value times 2^32.</summary>
    public readonly long Raw;

    /// <summary>Takes the raw value as it is: <c>new F64(1L)</c> is the smallest positive number, not one.</summary>
    public F64(long raw) => Raw = raw;

    public F64(int value) => Raw = (long)value << FractionBits;

    public F64(float value) => Raw = Truncate(value * ScaleUp);

    public F64(double value) => Raw = Truncate(value * ScaleUp);

    public F64(F32 value) => Raw = (long)value.Raw << 16;

    public bool Equals(F64 other) => Raw == other.Raw;

    public override bool Equals(object? obj) => obj is F64 other && Equals(other);

    public int CompareTo(F64 other) => Raw.CompareTo(other.Raw);

    public override int GetHashCode() => (int)Raw | (int)(Raw >> 32);
}
