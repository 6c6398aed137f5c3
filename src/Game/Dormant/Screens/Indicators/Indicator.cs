using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.Windows;
using Hexbond.Game.App;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Indicators;

/// <summary>A share in a window that is shown for as long as anybody holds one. Disposing it gives it back.</summary>
public abstract class Indicator : IDisposable
{
    private readonly IndicatorWindow _window;
    private readonly bool _ignoreAnimation;
    private int _isReleased;

    private protected Indicator(IndicatorWindow window, bool ignoreAnimation)
    {
        (_window, _ignoreAnimation) = (window, ignoreAnimation);
        if (ignoreAnimation)
            window.EnterAnimation = null; // a new window's show has only been queued
        window.Holders++;
    }

    // A share that somebody forgot must not cover the screen for ever.
    ~Indicator() => Release();

    /// <summary>May be called from any thread; only the first call counts.</summary>
    public void Dispose()
    {
        Release();
        GC.SuppressFinalize(this);
    }

    /// <summary>The window of this kind that somebody holds, or else a new one.</summary>
    private protected static async Task<T> Open<T>(GameEntry gameEntry, string name, string group, string notFound)
        where T : IndicatorWindow
    {
        var windows = gameEntry.Host.Scenes.FindAll<T>(includeInactive: true);
        if (windows.FirstOrDefault(held => held.Holders > 0) is { } shown)
            return shown;
        return gameEntry.Host.Assets.Has<SceneObject>(AssetUtility.GetUIFormAsset(name))
            ? await gameEntry.UI.OpenWindow<T>(name, group, null)
            : throw new NotFoundException($"Not found the loading window named {notFound}.");
    }

    private void Release()
    {
        if (Interlocked.Exchange(ref _isReleased, 1) == 1)
            return;
        _window.Host.MainThread.Post(() =>
        {
            if (--_window.Holders == 0 && !_window.Dismissed)
                _window.Dismiss(_ignoreAnimation);
        });
    }
}

/// <summary>A share in the spinner.</summary>
public sealed class Loading : Indicator
{
    private Loading(LoadingTipWindow window, bool ignoreAnimation) : base(window, ignoreAnimation)
    {
    }

    public static async Task<Loading> Show(GameEntry gameEntry, bool ignoreAnimation = false) => new(
        await Open<LoadingTipWindow>(gameEntry, "Loading", UIComponent.PROGRESSGroup, "\"Loading\""), ignoreAnimation);

    public static async Task<Loading> ShowDisableTouch(GameEntry gameEntry, bool ignoreAnimation = false)
    {
        const string name = "LoadingDisableTouch";
        return new(await Open<LoadingTipWindow>(gameEntry, name, UIComponent.DefaultGroup, name), ignoreAnimation);
    }
}

/// <summary>A share in the black screen.</summary>
public sealed class BlackScreen : Indicator
{
    private BlackScreen(BlackScreenWindow window, bool ignoreAnimation) : base(window, ignoreAnimation)
    {
    }

    public static async Task<BlackScreen> Show(GameEntry gameEntry, bool ignoreAnimation = false)
    {
        const string name = "BlackScreenWindow";
        var window = await Open<BlackScreenWindow>(gameEntry, name, UIComponent.PROGRESSGroup, $"\"{name}\"");
        return new(window, ignoreAnimation);
    }
}
