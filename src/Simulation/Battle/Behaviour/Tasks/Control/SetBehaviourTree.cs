using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Control;

/// <summary>Chooses the tree that others run.</summary>
public class SetBehaviourTree : ActionTask
{
    public BoundParameter<string> Tree { get; } = new("");

    /// <summary>The name of the chosen tree.</summary>
    public string AssetTree { get; set; } = "";

    protected override void OnExecute()
    {
        Tree.Value = AssetTree;
        EndAction();
    }
}
