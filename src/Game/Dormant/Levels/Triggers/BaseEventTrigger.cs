namespace Hexbond.Game.Dormant.Levels.Triggers;

/// <summary>Fires on a message of the game. It counts first, and waits then.</summary>
public abstract class BaseEventTrigger : CountedTrigger
{
    private IDisposable? _subscription;

    /// <summary>In seconds of real time; the fraction is dropped.</summary>
    public float DelayTimer { get; set; }

    public override void OnInit(object? data)
    {
        base.OnInit(data);
        _subscription?.Dispose();
        _subscription = Subscribe();
    }

    public void OnTrigger() => Execute();

    public override void Execute()
    {
        if (TryCount())
            After((int)DelayTimer, DoExecute);
    }

    /// <summary>Authoring: names the object, with a mark for whether it starts armed.</summary>
    public virtual void UpdateEventTriggerName() => Owner.Name = $"{(TriggerInitSwitch ? "√" : "×")} 事件触发器 - {Desc}";

    public override void OnDispose()
    {
        base.OnDispose();
        _subscription?.Dispose();
        _subscription = null;
    }

    /// <summary>Begins to listen, until the result is disposed.</summary>
    protected abstract IDisposable Subscribe();

    protected override void DoExecute() => Host.Log.Info($"{TriggerName} 开始执行..");
}
