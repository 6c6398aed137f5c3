namespace Hexbond.Engine.Graphics2D;

/// <summary>Anything that a 2D quad can show: a <see cref="Bitmap"/> or a camera's render texture.</summary>
public abstract class Texture
{
    public abstract int Width { get; }
    public abstract int Height { get; }
}
