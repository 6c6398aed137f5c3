namespace Hexbond.Engine.UI.Windows;

/// <summary>Animates a view, and calls back when it starts and when it ends.</summary>
public delegate void AnimationAction<in T>(T view, Action startCallback, Action endCallback);

/// <summary>An animation that is written in code.</summary>
public sealed class GenericUIAnimation<T>(T view, AnimationAction<T>? animation) : IAnimation where T : IUIView
{
    private Action? _onStart;
    private Action? _onEnd;

    public IAnimation OnStart(Action onStart)
    {
        _onStart += onStart;
        return this;
    }

    public IAnimation OnEnd(Action onEnd)
    {
        _onEnd += onEnd;
        return this;
    }

    public IAnimation Play()
    {
        animation?.Invoke(view, () => Raise(ref _onStart), () => Raise(ref _onEnd));
        return this;
    }

    private static void Raise(ref Action? callbacks)
    {
        // Taken first: a callback may play the animation again, with callbacks of its own.
        var taken = callbacks;
        callbacks = null;
        try
        {
            taken?.Invoke();
        }
        catch (Exception)
        {
            // Whoever plays the animation has nothing to do with it; the callbacks get another chance.
            callbacks = taken + callbacks;
        }
    }
}
