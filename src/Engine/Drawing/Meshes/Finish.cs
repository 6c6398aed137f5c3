using System.Runtime.InteropServices;

namespace Hexbond.Engine.Drawing.Meshes;

/// <summary>How a vertex moves and shines. Gloss, glow and ink run from 0 to 255.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Finish(byte Bone, byte Gloss, byte Glow, byte Ink);
