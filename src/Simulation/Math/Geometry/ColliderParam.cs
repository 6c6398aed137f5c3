namespace Hexbond.Simulation.Math.Geometry;

/// <summary>The two sizes of an area: the test that takes them says what they mean.</summary>
public struct ColliderParam
{
    public Vector2d Param;
}
