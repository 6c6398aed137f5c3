using Hexbond.Simulation.Math;

namespace Hexbond.Simulation.Battle.Units.Shapes;

public sealed class SphereShapeComponent : BaseShapeComponent
{
    protected override bool IsInside(Vector2d offset, F64 radius) => offset.Magnitude < ShapeParm1 + radius;
}
