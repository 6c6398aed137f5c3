namespace Hexbond.Simulation.Math;

/// <summary>
/// A fixed-point number of 32 bits, 16 of them after the point: the small companion of <see cref="F64"/>.
/// </summary>
public readonly record struct F32(int Raw);
