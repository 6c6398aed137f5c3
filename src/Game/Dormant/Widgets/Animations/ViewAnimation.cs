using Hexbond.Engine.Timing;
using Hexbond.Engine.UI.Windows;

namespace Hexbond.Game.Dormant.Widgets.Animations;

/// <summary>
/// An animation that registers itself with its view, as its type says. It sits on the view's object or, since an object
/// of a layout has only one component of a kind, on a child of it. It runs in real time and always comes to its end:
/// all other windows wait for that.
/// </summary>
public abstract class ViewAnimation : UIAnimation
{
    private Routine? _running;

    /// <summary>Seconds.</summary>
    public float Duration { get; set; } = 2;

    protected UIView View => Owner.Get<UIView>() ?? Owner.Parent?.Get<UIView>()
        ?? throw new NotFoundException($"'{Owner.Name}' has no view to animate.");

    /// <summary>Begins it, or begins it anew.</summary>
    public sealed override IAnimation Play()
    {
        Stop();
        _running = Host.Routines.Start(Run(View), Owner);
        return this;
    }

    /// <summary>Breaks it off. Its callbacks wait for the end of the next run.</summary>
    public void Stop() => _running?.Cancel();

    /// <summary>Brings the view to where the animation ends.</summary>
    public abstract void Skip();

    /// <summary>Brings the view back to where the animation begins, if it can.</summary>
    public virtual void Rewind()
    {
    }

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

    protected abstract IEnumerable<Wait> Run(UIView view);
}
