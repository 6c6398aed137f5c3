using Hexbond.Engine.Scenes;
using Hexbond.Engine.Tweening;

namespace Hexbond.Engine.UI.Windows;

/// <summary>
/// Fades its view in and out, in real time. It is short, and the same for all windows, since transitions wait for each
/// other.
/// </summary>
public sealed class WindowFade : Component
{
    public const double Seconds = 0.15;

    private Tween? _running;

    protected override void OnCreate()
    {
        var view = Owner.Get<UIView>() ?? throw new NotFoundException($"'{Owner.Name}' has no view to fade.");
        view.EnterAnimation = new GenericUIAnimation<UIView>(view, (_, start, end) => Fade(view, 0, 1, start, end));
        view.ExitAnimation =
            new GenericUIAnimation<UIView>(view, (_, start, end) => Fade(view, 1, 0, start, Restore(end)));

        // A hidden view may be shown again without its animation.
        Action Restore(Action end) => () =>
        {
            view.Alpha = 1;
            end();
        };
    }

    private void Fade(UIView view, float from, float to, Action start, Action end)
    {
        _running?.Kill(complete: true);
        start();
        view.Alpha = from;
        _running = Host.Tweens.Float(from, to, Seconds, alpha => view.Alpha = alpha)
            .InRealTime().OwnedBy(Owner).OnComplete(end);
    }
}
