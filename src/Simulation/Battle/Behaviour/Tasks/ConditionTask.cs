using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks;

/// <summary>Answers a question with yes or no.</summary>
public abstract class ConditionTask : GraphTask
{
    private bool _isEnabled;
    private bool _isAsync;
    private bool _hasExecuted;
    private bool _hasPushedAnswer;
    private bool _pushedAnswer;

    public bool Invert { get; set; }

    /// <summary>The node that asks begins to run.</summary>
    public void Enable()
    {
        if (_isEnabled || IsDisabled || !Set())
            return;
        _isEnabled = true;
        OnEnable();
    }

    public void Disable()
    {
        if (!_isEnabled)
            return;
        _isEnabled = false;
        OnDisable();
    }

    public bool Check() => EventCheck(isAsync: false);

    /// <summary>Another name of <see cref="Check"/>.</summary>
    public bool CheckCondition() => Check();

    /// <summary>Asks a condition that no node keeps enabled.</summary>
    public bool CheckOnce()
    {
        Enable();
        var answer = Check();
        Disable();
        return answer;
    }

    /// <summary>Asks, but leaves an answer that was pushed for the next time if <paramref name="isAsync"/>.</summary>
    public bool EventCheck(bool isAsync)
    {
        _isAsync = isAsync;
        if (IsDisabled || !Set())
            return false;

        _hasExecuted = true;
        var answer = (_hasPushedAnswer ? _pushedAnswer : OnCheck()) != Invert;
        if (!isAsync)
            RefreshIndex();
        return answer;
    }

    /// <summary>Forgets a pushed answer.</summary>
    public void RefreshIndex() => _hasPushedAnswer = false;

    /// <summary>Tells a condition that was asked that its graph is over.</summary>
    public void OnGraphStopLogic()
    {
        if (!_hasExecuted)
            return;

        _hasExecuted = false;
        OnGraphStop();
    }

    /// <summary>Answers in place of the next check, or of those before the next frame has passed.</summary>
    protected void YieldReturn(bool answer)
    {
        if (!_isEnabled)
            return;
        _hasPushedAnswer = true;
        _pushedAnswer = answer;
        if (!_isAsync)
            Graph.Ticker.CallNextFrame(RefreshIndex);
    }

    protected virtual void OnEnable()
    {
    }

    protected virtual void OnDisable()
    {
    }

    protected virtual bool OnCheck() => true;

    /// <summary>The graph has ended. Comes only if the condition was asked.</summary>
    protected virtual void OnGraphStop()
    {
    }
}
