using Hexbond.Engine.UI.Windows;

namespace Hexbond.Game.Dormant.Widgets.Animations;

/// <summary>
/// A view that is no window, and still comes and goes with its enter and exit animations. The last call wins: what it
/// breaks off is not heard to end.
/// </summary>
public class AnimationUIView : UIView
{
    private int _callCount;

    public void Show(bool ignoreAnimation = false, Action? onStartAction = null)
    {
        BreakOff();

        // The enter animation may bring back something else than what the exit has taken.
        (ExitAnimation as ViewAnimation)?.Rewind();
        Visibility = true;
        if (!ignoreAnimation && EnterAnimation is { } animation)
        {
            animation.OnStart(() => onStartAction?.Invoke()).Play();
            return;
        }

        (EnterAnimation as ViewAnimation)?.Skip();
        onStartAction?.Invoke();
    }

    public void Hide(bool ignoreAnimation = false, Action? onEndAction = null)
    {
        var call = BreakOff();
        if (!ignoreAnimation && Visibility && ExitAnimation is { } animation)
            animation.OnEnd(Vanish).Play();
        else
            Vanish();

        void Vanish()
        {
            if (call != _callCount)
                return;
            Visibility = false;
            onEndAction?.Invoke();
        }
    }

    private int BreakOff()
    {
        (EnterAnimation as ViewAnimation)?.Stop();
        (ExitAnimation as ViewAnimation)?.Stop();
        return ++_callCount;
    }
}
