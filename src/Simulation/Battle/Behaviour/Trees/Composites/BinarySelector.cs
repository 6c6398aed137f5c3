using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Composites;

/// <summary>Runs the first child while the answer is yes, and the second while it is no.</summary>
public class BinarySelector : AskingNode
{
    private int _succeedIndex;

    /// <summary>Whether it asks in every update, and not only when it starts.</summary>
    public bool Dynamic { get; set; }

    public override int MaxOutConnections => 2;

    protected override Status OnExecute()
    {
        if (Condition is null || OutConnections.Count < 2)
            return Status.Optional;
        Condition.Enable();
        if (Dynamic || Status == Status.Resting)
            Choose(Ask(Condition) ? 0 : 1);
        return OutConnections[_succeedIndex].Execute();
    }

    protected virtual bool Ask(ConditionTask condition) => condition.Check();

    private void Choose(int index)
    {
        if (index != _succeedIndex)
            OutConnections[_succeedIndex].Reset();
        _succeedIndex = index;
    }
}
