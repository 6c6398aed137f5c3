using Hexbond.Engine.Scenes;
using Hexbond.Engine.Timing;
using Hexbond.Engine.Tweening;

namespace Hexbond.Game.Dormant.SegmentedBars;

/// <summary>
/// A bar that shows a value in segments. Its main fill jumps to a new value; after a loss, its trailing fill waits a
/// moment and then follows. Subclasses show the fills.
/// </summary>
public abstract class TweenBase : Component
{
    private int _destValue;
    private int _shieldValue;
    private bool _isRecover;
    private bool _isStartTween;
    private Routine? _delayedStart;
    private Tween? _tween;

    /// <summary>What the log calls this bar.</summary>
    public string LogInfoTest { get; protected set; } = "";

    public float TweenStartDelayTime { get; set; }

    public float TweenDuration { get; set; }

    /// <summary>Where the trailing fill stands after a loss.</summary>
    public int CurrentValue { get; set; }

    /// <summary>The value of one segment; positive.</summary>
    public int PerMaxValue { get; set; } = 1;

    public int MaxValue { get; set; }

    /// <summary>Where the bar is going, from 0 to <see cref="MaxValue"/>.</summary>
    [NotAuthored]
    public virtual int DestValue
    {
        get => _destValue;
        set
        {
            var before = _destValue;
            _destValue = Math.Clamp(value, 0, MaxValue);
            if (CurrentValue != _destValue)
                StartTween();
            else if (before != _destValue)
                Settle();
        }
    }

    [NotAuthored]
    public int ShieldValue
    {
        get => _shieldValue;
        set
        {
            _shieldValue = value;
            Host.Log.Info(FormattableString.Invariant($"{LogInfoTest}，设置护盾值:{value}"));
            UpdateBloodBarShield();
        }
    }

    protected float FillValue { get; private set; }

    protected float TweenValue { get; private set; }

    protected float ShieldFillValue { get; private set; }

    /// <summary>The whole segments of the target value.</summary>
    protected int DestBarCountShow { get; private set; }

    /// <summary>Whether the trailing fill is drawn over the main one.</summary>
    protected bool IsTweenTop { get; set; }

    /// <summary>The value of a full bar: a shield that overflows the segment makes both fills shrink.</summary>
    private float FullValue => Math.Max(PerMaxValue, AdjustValueShow(_destValue) + _shieldValue);

    /// <summary>How many segments it takes to show a value.</summary>
    public int GetBarCountByValue(int value) => value / PerMaxValue + (value % PerMaxValue == 0 ? 0 : 1);

    /// <summary>The part of a value that lies in its top segment.</summary>
    public int AdjustValueShow(int value) => value < 1 ? 0 : (value - 1) % PerMaxValue + 1;

    /// <summary>Takes the values of another unit, and shows nothing yet.</summary>
    public virtual void ChangeEntity(int cur, int max, int shield, int per)
    {
        StopTrail();
        (CurrentValue, _destValue, MaxValue, _shieldValue, PerMaxValue) = (cur, cur, max, shield, per);
    }

    public virtual void InitBar(string logInfo)
    {
        StopTrail();
        LogInfoTest = logInfo;
        _isRecover = IsTweenTop = false;
        FillValue = TweenValue = 1;
        ShowDestValue();
        SetBarColor(_destValue);
    }

    /// <summary>Drops a start that is still waiting.</summary>
    public void StopCoroutinesAhead() => _delayedStart?.Cancel();

    /// <summary>Shows all three fills at the target value.</summary>
    public void UpdateBloodBarShield()
    {
        SetShieldFillValue();
        SetFillValue();
        TweenValue = FillValue;
        SetBarColor(CurrentValue);
        SetShieldFillValueOnView();
        SetFillValueOnView();
        SetTweenValueOnView();
    }

    protected virtual void SetShieldFillValue() => ShieldFillValue =
        _shieldValue < 1 ? 0 : (AdjustValueShow(_destValue) + _shieldValue) / FullValue;

    protected virtual void SetFillValue() => FillValue = AdjustValueShow(_destValue) / FullValue;

    protected virtual void SetTweenFillValue(bool isRecover)
    {
        if (!isRecover)
            TweenValue = AdjustValueShow(CurrentValue) / FullValue;
    }

    protected abstract void SetFillValueOnView();

    protected abstract void SetTweenValueOnView();

    protected virtual void SetShieldFillValueOnView()
    {
    }

    protected virtual void SetDestValueText()
    {
    }

    protected virtual void SetDestBarCount()
    {
    }

    protected virtual void SetBarColor(int value)
    {
    }

    /// <param name="isNormal">True puts the main fill on top, false the trailing one.</param>
    protected virtual void ChangeTweenLayer(bool isNormal)
    {
    }

    protected virtual void OnTweenCompleted()
    {
        _isStartTween = false;
        ChangeTweenLayer(isNormal: true);
    }

    /// <summary>Gives the bar the usual delay and pace, and fills it.</summary>
    protected void InitFull()
    {
        (TweenStartDelayTime, TweenDuration) = (0.5f, 1);
        Refill();
    }

    /// <summary>Without an animation.</summary>
    protected void Refill()
    {
        CurrentValue = _destValue = MaxValue;
        Settle();
    }

    /// <summary>The next loss waits for its delay again.</summary>
    protected void ResetDelay()
    {
        StopCoroutinesAhead();
        _isStartTween = false;
    }

    protected override void OnDestroy() => StopTrail();

    private void StartTween()
    {
        _tween?.Kill();
        SetTweenParam();
        var isStartDelay = _delayedStart is { IsRunning: true };
        if (_isRecover || _isStartTween || !isStartDelay && !Owner.ActiveInHierarchy)
            RunBarTween();
        else if (!isStartDelay)
            _delayedStart = Host.Routines.Start(DelayedStart(), Owner);
    }

    private void SetTweenParam()
    {
        ShowTarget();
        _isRecover = CurrentValue < _destValue;
        if (_isRecover)
        {
            ChangeTweenLayer(isNormal: true);
            return;
        }

        var (from, to) = (GetBarCountByValue(CurrentValue), GetBarCountByValue(_destValue));
        if (from == to)
            return;
        if (from > to + 1)
        {
            // The trail skips whole segments, and begins with the one above the target.
            CurrentValue = (to + 1) * PerMaxValue;
            TweenValue = 1;
            SetTweenValueOnView();
        }

        ChangeTweenLayer(isNormal: false);
        SetBarColor(_destValue);
    }

    private IEnumerable<Wait> DelayedStart()
    {
        yield return Wait.Seconds(TweenStartDelayTime);
        _isStartTween = true;
        RunBarTween();
    }

    private void RunBarTween()
    {
        var endCount = GetBarCountByValue(_destValue);
        _tween?.Kill();
        _tween = Host.Tweens.Int(CurrentValue, _destValue, TweenDuration, value =>
        {
            CurrentValue = value;
            if (!_isRecover && IsTweenTop && GetBarCountByValue(value) == endCount)
                ChangeTweenLayer(isNormal: true);
            UpdateBloodBar();
        }).Ease(Ease.SineOut).OnComplete(OnTweenCompleted);
    }

    private void UpdateBloodBar()
    {
        if (_isRecover)
        {
            UpdateBloodBarShield();
            return;
        }

        SetTweenFillValue(isRecover: false);
        SetTweenValueOnView();
    }

    /// <summary>The target has come to where the trail stands: what was on its way elsewhere must not go on.</summary>
    private void Settle()
    {
        StopTrail();
        ShowTarget();
        TweenValue = FillValue;
        SetTweenValueOnView();
        OnTweenCompleted();
    }

    private void StopTrail()
    {
        _tween?.Kill();
        ResetDelay();
    }

    private void ShowTarget()
    {
        ShowDestValue();
        FillValue = AdjustValueShow(_destValue) / (float)PerMaxValue;
        SetFillValueOnView();
    }

    private void ShowDestValue()
    {
        DestBarCountShow = _destValue / PerMaxValue;
        SetDestBarCount();
        SetDestValueText();
    }
}
