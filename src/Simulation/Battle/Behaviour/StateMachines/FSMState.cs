using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.StateMachines;

/// <summary>A state that the machine can be in. It does something, and its connections lead on.</summary>
public abstract class FSMState : FSMNode
{
    public enum TransitionEvaluationMode
    {
        CheckContinuously = 0,
        CheckAfterStateFinished = 1,

        /// <summary>Only somebody else leads the machine on.</summary>
        CheckManually = 2,
    }

    /// <summary>When the state looks for a way on.</summary>
    public TransitionEvaluationMode TransitionEvaluation { get; set; }

    /// <summary>Takes the first way that is open.</summary>
    /// <returns>Whether there is one.</returns>
    protected bool CheckTransitions()
    {
        foreach (FSMConnection connection in OutConnections)
        {
            if (!connection.IsActive || !(connection.Condition?.Check() ?? Status != Status.Running))
                continue;
            connection.PerformTransition();
            return true;
        }

        return false;
    }

    /// <summary>Comes once when the machine enters the state, and then in every update.</summary>
    protected sealed override Status OnExecute()
    {
        if (Status == Status.Resting)
        {
            SetStatus(Status.Running);
            EnableConditions();
            OnEnter();
        }
        else if (!LeadsOn() && Status == Status.Running)
        {
            OnUpdate();
        }

        return Status;
    }

    protected sealed override void OnReset()
    {
        if (Status == Status.Resting)
            return;
        DisableConditions();
        OnExit();
    }

    protected virtual void OnEnter()
    {
    }

    protected virtual void OnUpdate()
    {
    }

    protected virtual void OnExit()
    {
    }

    private bool LeadsOn() => TransitionEvaluation switch
    {
        TransitionEvaluationMode.CheckContinuously => CheckTransitions(),
        TransitionEvaluationMode.CheckAfterStateFinished => Status != Status.Running && CheckTransitions(),
        _ => false,
    };
}
