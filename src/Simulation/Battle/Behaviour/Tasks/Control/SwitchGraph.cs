using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Control;

/// <summary>Lets a run go on with another graph. It fails when there is none of this name and kind.</summary>
public abstract class SwitchGraph(Type type) : ActionTask
{
    protected BoundParameter<string> GraphName { get; } = new("");

    protected sealed override void OnExecute()
    {
        var asset = World.Graphs.Find(GraphName.Value);
        if (Agent is not { } agent || asset?.GraphType != type)
        {
            EndAction(false);
            return;
        }

        EndAction();
        agent.SwitchBehaviour(asset);
    }
}
