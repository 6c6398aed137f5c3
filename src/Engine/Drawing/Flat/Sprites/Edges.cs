namespace Hexbond.Engine.Drawing.Flat.Sprites;

/// <summary>Four lengths, one for each edge of a rectangle.</summary>
public readonly record struct Edges(float Left, float Bottom, float Right, float Top)
{
    public Edges(float all) : this(all, all, all, all) { }

    public float Width => Left + Right;
    public float Height => Bottom + Top;
}
