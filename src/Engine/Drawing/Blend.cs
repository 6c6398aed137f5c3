namespace Hexbond.Engine.Drawing;

/// <summary>How a material meets what is behind it.</summary>
public enum Blend
{
    Solid,
    Clear,
    Light,
}
