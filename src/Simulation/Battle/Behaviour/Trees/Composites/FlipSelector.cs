using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Composites;

/// <summary>Tries its children until one succeeds, which then goes to the end of the row.</summary>
public sealed class FlipSelector : BTNode
{
    private int _current;

    protected override Status OnExecute()
    {
        for (var i = _current; i < OutConnections.Count; i++)
        {
            var child = OutConnections[i];
            var status = child.Execute();
            if (status == Status.Running)
            {
                _current = i;
                return status;
            }

            if (status == Status.Success)
            {
                OutConnections.RemoveAt(i);
                OutConnections.Add(child);
                return status;
            }
        }

        return Status.Failure;
    }

    protected override void OnReset() => _current = 0;
}
