using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Decorators;

/// <summary>Turns the child's success into a failure and the other way round.</summary>
public sealed class Inverter : BTDecorator
{
    protected override Status OnExecute(Connection child) => child.Execute() switch
    {
        Status.Success => Status.Failure,
        Status.Failure => Status.Success,
        var other => other,
    };
}
