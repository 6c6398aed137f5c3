using System.Numerics;

namespace Hexbond.Engine.Drawing;

public readonly record struct DebugLine(Vector3 From, Vector3 To, Colour Colour);
