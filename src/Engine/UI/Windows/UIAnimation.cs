using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI.Windows;

/// <summary>How a view enters, leaves, comes to the top or is covered. Its callbacks are heard once.</summary>
public interface IAnimation
{
    IAnimation OnStart(Action onStart);
    IAnimation OnEnd(Action onEnd);
    IAnimation Play();
}

public enum AnimationType
{
    EnterAnimation = 0,
    ExitAnimation = 1,
    ActivationAnimation = 2,
    PassivationAnimation = 3,
}

/// <summary>An animation that a layout puts on its view.</summary>
public abstract class UIAnimation : Component, IAnimation
{
    private Action? _onStart;
    private Action? _onEnd;
    private Action? _onStartTimeless;
    private Action? _onEndTimeless;

    public AnimationType AnimationType { get; set; }

    public IAnimation OnStart(Action onStart) => Add(ref _onStart, onStart);

    public IAnimation OnEnd(Action onEnd) => Add(ref _onEnd, onEnd);

    /// <summary>Adds a callback that hears every start.</summary>
    public IAnimation OnStartTimeless(Action onStart) => Add(ref _onStartTimeless, onStart);

    /// <summary>Adds a callback that hears every end.</summary>
    public IAnimation OnEndTimeless(Action onEnd) => Add(ref _onEndTimeless, onEnd);

    public abstract IAnimation Play();

    /// <summary>To be called when the animation starts; <c>OnStart()</c> is a hook of every component.</summary>
    protected void RaiseStart() => Raise(ref _onStart, _onStartTimeless);

    protected void RaiseEnd() => Raise(ref _onEnd, _onEndTimeless);

    private UIAnimation Add(ref Action? callbacks, Action callback)
    {
        callbacks += callback;
        return this;
    }

    private void Raise(ref Action? once, Action? lasting)
    {
        var all = once + lasting;
        once = null;
        if (all is not null)
            Host.Log.Guard(all);
    }
}
