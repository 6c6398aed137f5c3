using Hexbond.Engine.UI.Windows;

namespace Hexbond.Game.Dormant.Widgets.Animations;

/// <summary>A view that is no window, and still comes and goes with its enter and exit animations.</summary>
public class AnimationUIView : UIView
{
    public void Show(bool ignoreAnimation = false, Action? onStartAction = null)
    {
        Visibility = true;
        if (!ignoreAnimation && EnterAnimation is { } animation)
            animation.OnStart(() => onStartAction?.Invoke()).Play();
        else
            onStartAction?.Invoke();
    }

    public void Hide(bool ignoreAnimation = false, Action? onEndAction = null)
    {
        if (!ignoreAnimation && Visibility && ExitAnimation is { } animation)
            animation.OnEnd(Vanish).Play();
        else
            Vanish();

        void Vanish()
        {
            Visibility = false;
            onEndAction?.Invoke();
        }
    }
}
