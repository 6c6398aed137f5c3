using System.Numerics;
using System.Runtime.InteropServices;

namespace Hexbond.Engine.Drawing.Meshes;

/// <summary>
/// One corner of a mesh, laid out as the graphics card reads it. <paramref name="Hull"/> is the direction in which the
/// ink line grows: smooth even across hard edges, so that the line doesn't tear.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Vertex(Vector3 Position, Vector3 Normal, Vector3 Hull, uint Colour, Finish Finish);
