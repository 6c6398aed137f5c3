using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.StateMachines;

/// <summary>A state that the machine can be in. It does something, and its connections lead on.</summary>
public abstract class FSMState : FSMNode
{
    private bool _hasInit;

    public enum TransitionEvaluationMode
    {
        CheckContinuously = 0,
        CheckAfterStateFinished = 1,

        /// <summary>Only somebody else leads the machine on.</summary>
        CheckManually = 2,
    }

    /// <summary>When the state looks for a way on.</summary>
    public TransitionEvaluationMode TransitionEvaluation { get; set; }

    /// <summary>Says that the state is done.</summary>
    public void Finish(bool success = true) => Finish(success ? Status.Success : Status.Failure);

    public void Finish(Status status) => SetStatus(status);

    /// <summary>Looks for a way on if it is time to, and then goes on with its work if it still runs.</summary>
    public void Update()
    {
        var looksForWay = TransitionEvaluation switch
        {
            TransitionEvaluationMode.CheckContinuously => true,
            TransitionEvaluationMode.CheckAfterStateFinished => Status != Status.Running,
            _ => false,
        };
        if (looksForWay)
            CheckTransitions();
        if (Status == Status.Running)
            OnUpdate();
    }

    /// <summary>Takes the first way that is open.</summary>
    /// <returns>Whether there is one.</returns>
    public bool CheckTransitions()
    {
        foreach (FSMConnection connection in OutConnections)
        {
            if (connection.IsActive && connection.TakeIf(connection.Condition?.Check() ?? Status != Status.Running))
                return true;
        }

        return false;
    }

    protected internal override void OnGraphPaused()
    {
        if (Status == Status.Running)
            OnPause();
    }

    /// <summary>Comes once when the machine enters the state, and then in every update.</summary>
    protected sealed override Status OnExecute()
    {
        if (!_hasInit)
        {
            _hasInit = true;
            OnInit();
        }

        if (Status == Status.Resting)
        {
            SetStatus(Status.Running);
            EnableConditions();
            OnEnter();
        }
        else
        {
            Update();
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

    /// <summary>Comes before the first entry of a run.</summary>
    protected virtual void OnInit()
    {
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

    /// <summary>The machine pauses while the state runs.</summary>
    protected virtual void OnPause()
    {
    }
}
