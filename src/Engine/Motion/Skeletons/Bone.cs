using System.Numerics;

namespace Hexbond.Engine.Motion.Skeletons;

/// <summary>A bone turns about its joint. At rest no bone is turned. A parent stands before its children.</summary>
/// <param name="Name">Bones of a pair end in L and R.</param>
public readonly record struct Bone(string Name, int Parent, Vector3 Joint);
