namespace Hexbond.Desktop.Graphics;

/// <summary>Which face of a triangle is culled, in OpenGL's terms.</summary>
internal enum CullFace
{
    Front,
    Back,
}
