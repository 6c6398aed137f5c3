using Hexbond.Simulation.Battle.Behaviour;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Dormant.Units;

/// <summary>Lets an entity pause and end the graph that steers it.</summary>
public class EntityAIComponent : BaseComponent
{
    /// <summary>The key of the tactic id in the entity's component data.</summary>
    public const string AI_KEY = "TacticAIKey";

    /// <summary>The number of the run, or -1.</summary>
    public int TreeId { get; protected set; } = -1;

    /// <summary>The row that names the graph, or -1.</summary>
    public int TacticId { get; private set; } = -1;

    protected TacticSystem Tactics =>
        World.GetSystem<TacticSystem>() ?? throw new InvalidOperationException("This world runs no graphs.");

    public override void OnAwake() => TacticId = GetData(AI_KEY, -1);

    public override void Clear() => TreeId = TacticId = -1;

    public void PauseTacticTree() => Tactics.PauseTree(TreeId);

    public void ResumeTacticTree() => Tactics.ResumeTree(TreeId);

    public void StopTreeTacticTree() => Tactics.StopTree(TreeId, success: true);

    protected virtual void OnEntityTacticTreeExecuteEnd(bool success)
    {
    }
}
