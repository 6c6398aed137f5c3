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

    private TweenAnimator? Animator => Owner.Get<TweenAnimator>() ?? View.Owner.Get<TweenAnimator>();

    /// <summary>An animator can't jump to the end of a state, so the state is seen.</summary>
    public override void Skip() => Animator?.SetTrigger(AnimName);

    protected override IEnumerable<Wait> Run(UIView view)
    {
        Animator?.SetTrigger(AnimName);
        RaiseStart();
        if (Animator is not null && IsRunning)
            yield return Wait.RealSeconds(Duration);
        RaiseEnd();
    }
}
