using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Decorators;

/// <summary>Starts the child anew whenever it is not running.</summary>
public sealed class Merge : BTDecorator
{
    protected override Status OnExecute(Connection child)
    {
        if (Status != Status.Running)
            child.Reset();
        return child.Execute();
    }
}
