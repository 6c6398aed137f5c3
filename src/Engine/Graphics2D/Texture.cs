namespace Hexbond.Engine.Graphics2D;

/// <summary>Anything that a flat quad can show: pixels of our own (<see cref="Bitmap"/>) or what a camera sees.</summary>
public abstract class Texture
{
    public abstract int Width { get; }
    public abstract int Height { get; }
}
