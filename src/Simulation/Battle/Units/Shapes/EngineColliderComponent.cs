namespace Hexbond.Simulation.Battle.Units.Shapes;

/// <summary>Would hear of touches from a stage with physics of its own. Ours has none.</summary>
public sealed class EngineColliderComponent : ColliderComponent;
