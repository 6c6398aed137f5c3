using Hexbond.Engine.UI.Windows;

namespace Hexbond.Game.Dormant.Widgets.Animations;

/// <summary>
/// An animation that registers itself with its view, as its type says. It sits on the view's object or, since an object
/// of a layout has only one component of a kind, on a child of it. It runs in real time and always comes to its end:
/// all other windows wait for that.
/// </summary>
public abstract class ViewAnimation : UIAnimation
{
    /// <summary>Seconds.</summary>
    public float Duration { get; set; } = 2;

    protected UIView View => Owner.Get<UIView>() ?? Owner.Parent?.Get<UIView>()
        ?? throw new NotFoundException($"'{Owner.Name}' has no view to animate.");

    protected override void OnEnable()
    {
        switch (AnimationType)
        {
            case AnimationType.EnterAnimation: View.EnterAnimation = this; break;
            case AnimationType.ExitAnimation: View.ExitAnimation = this; break;
            case AnimationType.ActivationAnimation: (View as IWindowView)?.ActivationAnimation = this; break;
            case AnimationType.PassivationAnimation: (View as IWindowView)?.PassivationAnimation = this; break;
        }
    }
}
