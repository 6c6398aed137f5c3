namespace Hexbond.Game.Screens.Battle.Hud;

/// <summary>Tells a tap from a hold: a press that lasts half a second is a hold.</summary>
internal sealed class HoldTimer
{
    private const float BlankTime = 0.5f;

    private float _time;

    /// <summary>True from the press until it ends or has become a hold.</summary>
    public bool IsPress { get; private set; }

    public void Press() => (IsPress, _time) = (true, 0);

    public void Cancel() => IsPress = false;

    /// <returns>True in the one frame in which the press becomes a hold.</returns>
    public bool Advance(float seconds)
    {
        if (!IsPress)
            return false;
        IsPress = _time < BlankTime;
        _time += seconds;
        return !IsPress;
    }
}
