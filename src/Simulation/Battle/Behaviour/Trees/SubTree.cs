using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees;

/// <summary>Runs another tree as a part of this one. Both share the variables that bear the same name.</summary>
public sealed class SubTree : BTNode
{
    private readonly NestedGraphs _instances = new();
    private BehaviourTree? _currentInstance;

    /// <summary>The name of the other tree.</summary>
    public BoundParameter<string> Tree { get; } = new("");

    public override int MaxOutConnections => 0;

    protected internal override void OnGraphPaused() => _currentInstance?.Pause();

    protected internal override void OnGraphUnpaused() => _currentInstance?.Resume();

    protected override Status OnExecute()
    {
        if (Status == Status.Resting)
        {
            _currentInstance = _instances.Find(Tree.Value, Graph) as BehaviourTree;
            _currentInstance?.StartGraph();
        }

        if (_currentInstance is null)
            return Status.Optional;
        _currentInstance.UpdateGraph();
        return _currentInstance.RootStatus;
    }

    protected override void OnReset() => _currentInstance?.Stop(success: true);
}
