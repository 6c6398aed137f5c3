using Hexbond.Engine;
using Hexbond.Engine.Scenes;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Game.Dormant.Behaviour.Tasks;

/// <summary>An action on a scene object: the owner's, or the one that a setter above it names.</summary>
public abstract class StageAction : ActionTask
{
    protected SceneObject Self { get; private set; } = null!;

    protected EngineHost Host => Self.Host;

    protected sealed override string? OnInit()
    {
        Self = (AgentObject as SceneObject)!;
        return Self is null ? "The agent is no scene object." : null;
    }
}
