namespace Hexbond.Engine.Drawing.Flat;

/// <summary>Anything that a flat quad can show: pixels of our own (<see cref="Bitmap"/>) or what a camera sees.</summary>
public abstract class Picture
{
    public abstract int Width { get; }
    public abstract int Height { get; }
}
