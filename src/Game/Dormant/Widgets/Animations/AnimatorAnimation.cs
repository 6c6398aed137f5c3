using Hexbond.Engine.Animation;
using Hexbond.Engine.Timing;
using Hexbond.Engine.UI.Windows;

namespace Hexbond.Game.Dormant.Widgets.Animations;

/// <summary>
/// Fires a trigger of the view's animator, and gives it a fixed time. Without one it is over at once.
/// </summary>
public sealed class AnimatorAnimation : ViewAnimation
{
    public string AnimName { get; set; } = "enter";

    public override IAnimation Play()
    {
        Host.Routines.Start(Run(Owner.Get<TweenAnimator>() ?? View.Owner.Get<TweenAnimator>()), Owner);
        return this;
    }

    private IEnumerable<Wait> Run(TweenAnimator? animator)
    {
        animator?.SetTrigger(AnimName);
        RaiseStart();
        if (animator is not null && IsRunning)
            yield return Wait.RealSeconds(Duration);
        RaiseEnd();
    }
}
