using System.Numerics;
using System.Runtime.InteropServices;

namespace Hexbond.Desktop.Graphics;

/// <summary>A corner of something flat: its place, its place in the picture, and its premultiplied colour.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct SpriteVertex(Vector3 Position, Vector2 PictureAt, uint Tint);
