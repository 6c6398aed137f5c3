namespace Hexbond.Desktop.Graphics;

/// <summary>Which side of a triangle is left out, in OpenGL's words.</summary>
internal enum CullFace
{
    Front,
    Back,
}
