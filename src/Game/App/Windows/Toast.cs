using Hexbond.Engine.Timing;
using Hexbond.Engine.UI.Windows;

namespace Hexbond.Game.App.Windows;

/// <summary>
/// A short message over the windows that needs no answer, and goes by itself. Several may show at once.
/// </summary>
public sealed class Toast
{
    public const string DEFAULT_VIEW_NAME = "Toast";

    private const string TipViewName = "Common/UIAlertTips";
    private const float TipSeconds = 1.5f;
    private const string Unexplained = "That didn't work. Please try again.";

    private readonly IUIViewGroup _viewGroup;
    private readonly UILayout? _layout;
    private readonly Action? _callback;
    private readonly string _configData;
    private Routine? _timer;
    private bool _isLeaving;

    private Toast(ToastView view, IUIViewGroup viewGroup, UILayout? layout, Action? callback, string configData) =>
        (View, _viewGroup, _layout, _callback, _configData) = (view, viewGroup, layout, callback, configData);

    public static string ViewName => DEFAULT_VIEW_NAME;

    /// <summary>Seconds on screen; 0 or less means until it is cancelled.</summary>
    public float Duration { get; private init; }

    public string Text { get; private init; } = "";
    public ToastView View { get; }

    /// <summary>Says what went wrong, in the player's language if the text table has it.</summary>
    /// <param name="message">A server may refuse without a reason; then a general sentence stands in.</param>
    public static void ShowError(GameEntry gameEntry, string? message) =>
        ShowTip(gameEntry, TipType.ERROR, string.IsNullOrWhiteSpace(message) ? Unexplained : message);

    /// <summary>Shows a message, in the player's language if the text table has it.</summary>
    public static void ShowInfo(GameEntry gameEntry, string message) => ShowTip(gameEntry, TipType.INFO, message);

    public static Task<Toast> Show(
        string? viewName, IUIViewGroup viewGroup, TipType tipType, string text, float duration,
        UILayout? layout = null, Action? callback = null, string? configData = null) =>
        Show(
            viewName, viewGroup, Enum.IsDefined(tipType) ? $"<color=#FFE6CF>{text}</color>" : text, duration, layout,
            callback, configData);

    public static Task<Toast> Show(
        IUIViewGroup viewGroup, string text, float duration, UILayout? layout = null, Action? callback = null) =>
        Show(ViewName, viewGroup, text, duration, layout, callback);

    /// <param name="callback">Called when the toast is gone.</param>
    public static async Task<Toast> Show(
        string? viewName, IUIViewGroup viewGroup, string text, float duration,
        UILayout? layout = null, Action? callback = null, string? configData = null)
    {
        var path = AssetUtility.GetUIFormAsset(string.IsNullOrEmpty(viewName) ? ViewName : viewName);
        ToastView view;
        try
        {
            view = await GameEntry.Of(viewGroup.Owner!.Host).UI.OpenView<ToastView>(path);
        }
        catch (Exception exception)
        {
            throw new NotFoundException("Not found the \"ToastView\".", exception);
        }

        Toast toast = new(view, viewGroup, layout, callback, configData ?? "") { Duration = duration, Text = text };
        toast.Show();
        return toast;
    }

    /// <summary>Shows toasts one after another, as many as the shortest of the lists allows.</summary>
    public static void ShowQueue(
        string? viewName, IUIViewGroup viewGroup, IEnumerable<string> texts, IEnumerable<float> durations,
        IEnumerable<string> dataList, UILayout? layout = null, Action? callback = null)
    {
        var host = viewGroup.Owner!.Host;
        host.MainThread.Forget(Run());

        async Task Run()
        {
            foreach (var (text, seconds, data) in texts.Zip(durations, dataList).ToArray())
            {
                var toast = await Show(viewName, viewGroup, text, 0, layout, callback, data);
                await host.Routines.Delay(seconds);
                toast.ForceCancel();
            }
        }
    }

    public void Show()
    {
        if (View.Visibility)
            return;
        _viewGroup.AddView(View, _layout);
        View.Visibility = true;
        View.Label.Content = Text;
        View.ConfigData = _configData;
        View.EnterAnimation?.Play();
        if (Duration > 0)
            _timer = View.Host.Routines.Start(CancelLater(), View.Owner);
    }

    /// <summary>Removes the toast after its exit animation.</summary>
    public void Cancel()
    {
        if (!View.Visibility || View.ExitAnimation is not { } exit)
            ForceCancel();
        else if (!_isLeaving)
            exit.OnEnd(ForceCancel).Play();
        _isLeaving = true;
    }

    /// <summary>Removes the toast at once.</summary>
    public void ForceCancel()
    {
        if (View.IsDestroyed)
            return;
        var wasVisible = View.Visibility;
        _timer?.Cancel();
        View.Visibility = false;
        _viewGroup.RemoveView(View);
        View.Owner.Destroy();
        if (wasVisible && _callback is not null)
            View.Host.Log.Warn(_callback);
    }

    private static void ShowTip(GameEntry gameEntry, TipType kind, string message) => gameEntry.Forget(Show(
        TipViewName, gameEntry.UI.GetUIGroup(UIComponent.POPUPGroup)!, kind, gameEntry.Language.Translate(message),
        TipSeconds));

    private IEnumerable<Wait> CancelLater()
    {
        yield return Wait.Seconds(Duration);
        Cancel();
    }
}

public enum TipType
{
    INFO = 0,
    ERROR = 1,
    SUCCESS = 2,
}
