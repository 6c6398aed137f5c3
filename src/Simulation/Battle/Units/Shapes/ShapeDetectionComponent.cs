namespace Hexbond.Simulation.Battle.Units.Shapes;

/// <summary>Hears from the entity's shape who is inside it and who is not.</summary>
public sealed class ShapeDetectionComponent : ReportedColliderComponent;
