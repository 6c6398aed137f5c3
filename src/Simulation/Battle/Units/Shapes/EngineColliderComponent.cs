namespace Hexbond.Simulation.Battle.Units.Shapes;

/// <summary>Takes touches from the physics of the stage. In a lockstep world nobody reports any.</summary>
public sealed class EngineColliderComponent : ReportedColliderComponent;
