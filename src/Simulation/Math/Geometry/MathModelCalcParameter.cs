namespace Hexbond.Simulation.Math.Geometry;

/// <summary>A unit as the area tests see it.</summary>
public struct MathModelCalcParameter
{
    public Vector2d Pos;

    /// <summary>The heading in degrees.</summary>
    public F64 Rotate;

    public Vector2d DetectColliderParam;
}
