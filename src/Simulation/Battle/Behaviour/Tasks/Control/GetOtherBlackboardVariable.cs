using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Control;

/// <summary>Reads a variable of another run.</summary>
public sealed class GetOtherBlackboardVariable : ActionTask
{
    public BoundParameter<string> TargetVariableName { get; } = new("");

    public AnyParameter SaveAs { get; } = new();

    protected override void OnExecute()
    {
        if (Agent?.Blackboard.GetVariable(TargetVariableName.Value) is not { } variable)
        {
            EndAction(false);
            return;
        }

        SaveAs.BoxedValue = variable.BoxedValue;
        EndAction();
    }
}
