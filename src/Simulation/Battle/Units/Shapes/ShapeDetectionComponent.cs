using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Shapes;

/// <summary>Hears from the entity's shape who is inside it and who is not.</summary>
public sealed class ShapeDetectionComponent : ColliderComponent
{
    public void OnBTriggerEnter(BaseEntity entity) => ReportEnter(entity);

    public void OnBTriggerExit(BaseEntity entity) => ReportExit(entity);
}
