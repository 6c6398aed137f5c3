using System.Numerics;

namespace Hexbond.Engine.Drawing.Meshes;

/// <summary>A ball round all corners that follow one bone, in the mesh's own space.</summary>
public readonly record struct BoneBounds(int Bone, Vector3 Centre, float Radius);
