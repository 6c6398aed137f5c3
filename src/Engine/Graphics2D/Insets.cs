namespace Hexbond.Engine.Graphics2D;

/// <summary>Four lengths, one for each edge of a rectangle.</summary>
public readonly record struct Insets(float Left, float Bottom, float Right, float Top)
{
    public Insets(float all) : this(all, all, all, all) { }

    public float Width => Left + Right;
    public float Height => Bottom + Top;
}
