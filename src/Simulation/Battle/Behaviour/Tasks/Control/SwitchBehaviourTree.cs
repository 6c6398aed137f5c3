using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Control;

/// <summary>Lets a run go on with another tree.</summary>
public sealed class SwitchBehaviourTree : ActionTask
{
    /// <summary>The name of the other tree.</summary>
    public BoundParameter<string> BehaviourTree { get; } = new("");

    protected override void OnExecute()
    {
        var asset = World.Graphs.Find(BehaviourTree.Value);
        if (Agent is not { } agent || asset is null)
        {
            EndAction(false);
            return;
        }

        EndAction();
        agent.SwitchBehaviour(asset);
    }
}
