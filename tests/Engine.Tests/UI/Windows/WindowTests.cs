using Hexbond.Engine.UI.Windows;
using static Hexbond.Engine.UI.Windows.WindowState;
using static Hexbond.Engine.UI.Windows.WindowType;

namespace Hexbond.Engine.Tests.UI.Windows;

public sealed class WindowTests : IDisposable
{
    // What is done, and which windows are drawn in the end, from back to front.
    private static readonly Dictionary<string, (Action<WindowBench> Act, string Drawn)> Orders = new()
    {
        ["closed before it is shown"] = (ui => ui.Show("A").Dismiss(), ""),
        ["closed while it fades in"] = (ui => During(ui, ui.Show("A"), a => a.Dismiss()), ""),
        ["two opened in one frame"] = (ui => _ = (ui.Show("A"), ui.Show("B")), "A B"),
        ["opened while another closes"] = (ui => During(ui, ui.Shown("A").Dismiss(), _ => ui.Show("B")), "B"),
        ["dismissed twice"] = (ui => During(ui, Dismissing(ui.Shown("A")), a => a.Dismiss()), ""),
        ["destroyed while it fades in"] = (ui => During(ui, ui.Show("A"), a => DestroyAndShow(ui, a)), "B"),
        ["destroyed while it fades out"] =
            (ui => During(ui, Dismissing(ui.Shown("A")), a => DestroyAndShow(ui, a)), "B"),
        ["destroyed before its turn"] = (ui => DestroyAndShow(ui, ui.Show("A")), "B"),
        ["a popup is covered"] = (ui => _ = (ui.Shown("A"), ui.Shown("Popup", POPUP), ui.Show("B")), "A B"),
        ["a covered one is closed"] = (ui => _ = (ui.Shown("A"), ui.Shown("B")).Item1.Dismiss(), "B"),
        ["a show is held, then let go"] = (ui => Held(ui, (tip, _) => tip.Dismiss()), "A"),
        ["a dialog comes over a held show"] = (ui => Held(ui, (tip, _) => Then(ui, tip, ui.Show("Ask", DIALOG))), "A"),
        ["a held show loses its window"] = (ui => Held(ui, (tip, a) => _ = (a.Dismiss(), tip.Dismiss())), ""),
        ["all are cleared, one of them held"] = (ui => Held(ui, (_, _) => ui.Manager.Clear()), ""),
        ["shown below the top"] = (ui => _ = (ui.Shown("A"), ui.Shown("B"), ui.Create("C").Show().AtLayer(1)), "A C B"),
        ["shown below all there are"] = (ui => _ = (ui.Shown("A"), ui.Create("B").Show().AtLayer(3)), "B A"),
        ["shown below the top when the former one is destroyed"] = (
            ui =>
            {
                var (_, _, former) = (ui.Shown("A"), ui.Shown("B"), ui.Shown("Former"));
                ui.Create("C").Show().AtLayer(1);
                former.Owner.Destroy();
            },
            "A C B"),
    };

    private readonly WindowBench _ui = new();

    public static TheoryData<string> OrderNames => [.. Orders.Keys];

    [Theory]
    [MemberData(nameof(OrderNames))]
    public void AwkwardOrdersEndWellAndLeaveNothingOver(string order)
    {
        var (act, drawn) = Orders[order];
        act(_ui);
        _ui.Settle();

        Assert.Equal(drawn, _ui.Drawn);
        var left = drawn.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(left.Length, _ui.Manager.Count);
        Assert.Equal(left.Length, _ui.Engine.Scenes.FindAll<Window>(includeInactive: true).Count());
        Assert.Equal(left.Length, _ui.Engine.Messenger.Count);
        Assert.Equal(
            left.TakeLast(1), _ui.Manager.FindAll<Window>().Where(one => one.Activated).Select(one => one.Name));
        Assert.False(_ui.Engine.UI.Transitions.IsRunning);
        Assert.Empty(_ui.Log);
    }

    [Fact]
    public void AWindowTakesItsStepsInOrderAFrameLaterAndWhileTheGameStandsStill()
    {
        _ui.Engine.Clock.TimeScale = 0;
        var window = _ui.Show("A");
        List<WindowState> states = [];
        window.StateChanged += (_, change) => states.Add(change.State);
        Assert.False(window.Visibility);
        _ui.Settle();
        var dismissal = window.Dismiss();
        _ui.Settle();

        WindowState[] expected =
        [
            VISIBLE, ENTER_ANIMATION_BEGIN, ENTER_ANIMATION_END, ACTIVATED, PASSIVATED, EXIT_ANIMATION_BEGIN,
            EXIT_ANIMATION_END, INVISIBLE, DISMISS_BEGIN, DISMISS_END,
        ];
        Assert.Equal(expected, states);
        Assert.True(dismissal.IsDone);
        Assert.Equal("The window[A] has been destroyed.", Assert.Throws<InvalidOperationException>(
            () => window.Dismiss()).Message);
        Assert.Equal(
            "The window has been destroyed", Assert.Throws<InvalidOperationException>(() => window.Show()).Message);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AHeldWindowThatIsClosedTogetherWithItsHolderIsNeverSeen(bool isCleared)
    {
        var (tip, held) = (_ui.Shown("Tip", PROGRESS), _ui.Shown("Held"));
        List<WindowState> states = [];
        held.StateChanged += (_, change) => states.Add(change.State);
        if (isCleared)
            _ui.Manager.Clear();
        else
            _ = (tip.Dismiss(), held.Dismiss());
        _ui.Settle();

        Assert.Equal([DISMISS_BEGIN, DISMISS_END], states);
    }

    [Fact]
    public void QueuedPopupsOpenOneAtATimeByPriority()
    {
        foreach (var (name, priority) in new[] { ("Two", 2), ("Five", 5), ("LaterFive", 5), ("One", 1) })
            _ui.Show(name, QUEUED_POPUP, priority);
        foreach (var expected in new[] { "Five", "LaterFive", "Two", "One" })
        {
            _ui.Settle();
            Assert.Equal(expected, _ui.Drawn);
            _ui.Manager.Current!.Dismiss();
        }
    }

    [Fact]
    public void FailingWindowsAndPoliciesStopNobodyElse()
    {
        _ui.Shown("Base");
        _ui.Show("Broken").FailsToShow = true;
        _ui.Create("Unlucky").Show().Overlay((_, _) => throw new InvalidOperationException("No policy."));
        var stubborn = _ui.Show("Stubborn");
        stubborn.FailsToDismiss = true;
        stubborn.Dismiss();
        _ui.Shown("Last");

        Assert.Equal("Base Last", _ui.Drawn);
        Assert.Collection(
            _ui.Log,
            line => Assert.StartsWith("The window named \"Broken\" failed to open!", line),
            line => Assert.Equal("No policy.", line),
            line => Assert.StartsWith("The window named \"Stubborn\" failed to dismiss!", line));
    }

    [Fact]
    public void OnlyTheTopGroupActivatesItsWindowsAndADialogHoldsBackOnlyItsOwn()
    {
        var (lower, upper) = (WindowContainer.Create(_ui.Engine, "Lower"), WindowContainer.Create(_ui.Engine, "Upper"));
        var (dialog, held, free) = (Open(upper, DIALOG), Open(upper, FULL), Open(lower, FULL));
        _ui.Settle();

        Assert.Equal((true, false, true), (dialog.Visibility, held.Visibility, free.Visibility));
        Assert.Equal((true, false), (dialog.Activated, free.Activated));

        Window Open(IWindowManager group, WindowType type)
        {
            var window = _ui.Engine.Scenes.Create("Window").Add<ProbeWindow>();
            (window.WindowManager, window.WindowType) = (group, type);
            window.Create();
            window.Show();
            return window;
        }
    }

    public void Dispose() => _ui.Dispose();

    private static Window Dismissing(Window window)
    {
        window.Dismiss();
        return window;
    }

    private static void During<T>(WindowBench ui, T begun, Action<T> act)
    {
        ui.Begin();
        act(begun);
    }

    private static void DestroyAndShow(WindowBench ui, Window window)
    {
        ui.Show("B");
        window.Owner.Destroy();
    }

    /// <summary>A progress window is on top, and "A" waits for it.</summary>
    private static void Held(WindowBench ui, Action<Window, Window> act)
    {
        var (tip, held) = (ui.Shown("Tip", PROGRESS), ui.Shown("A"));
        Assert.Equal("Tip", ui.Drawn);
        act(tip, held);
    }

    /// <summary>Closes the progress window; the dialog then comes over the window that has waited longer.</summary>
    private static void Then(WindowBench ui, Window tip, Window dialog)
    {
        tip.Dismiss();
        ui.Settle();
        Assert.Equal("A Ask", ui.Drawn);
        dialog.Dismiss();
    }
}
