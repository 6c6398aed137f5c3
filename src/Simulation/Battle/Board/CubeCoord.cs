namespace Hexbond.Simulation.Battle.Board;

/// <summary>A place on the hex board. The three numbers add up to 0.</summary>
public readonly record struct CubeCoord(int q, int r, int s)
{
    public CubeCoord(int q, int r)
        : this(q, r, -q - r)
    {
    }

    public static CubeCoord operator +(CubeCoord a, CubeCoord b) => new(a.q + b.q, a.r + b.r, a.s + b.s);

    public static CubeCoord operator -(CubeCoord a, CubeCoord b) => new(a.q - b.q, a.r - b.r, a.s - b.s);

    public static CubeCoord operator -(CubeCoord a) => new(-a.q, -a.r, -a.s);

    public static CubeCoord ReflectQ(CubeCoord a) => new(a.q, a.s, a.r);

    public static CubeCoord ReflectR(CubeCoord a) => new(a.s, a.r, a.q);

    public static CubeCoord ReflectS(CubeCoord a) => new(a.r, a.q, a.s);

    public override string ToString() => $"({q}, {r}, {s})";
}
