using Hexbond.Simulation.Math;

namespace Hexbond.Simulation.Battle.Units.Shapes;

/// <summary>A circle, whose radius is the first parameter.</summary>
public sealed class SphereShapeComponent : BaseShapeComponent
{
    protected override bool IsInside(Vector2d offset, F64 radius) => offset.Magnitude < ShapeParm1 + radius;
}
