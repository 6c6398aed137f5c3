namespace Hexbond.Game.App.Settings;

// The ways back to the title. Each step is guarded by itself: whatever fails, the splash opens.
public sealed partial class BaseComponent
{
    private const double PauseSeconds = 0.5;

    /// <summary>A dismissal may open the next window; no chain of them is longer than this.</summary>
    private const int MostClosingPasses = 4;

    private CancellationTokenSource _running = new();
    private Task _reset = Task.CompletedTask;

    /// <summary>Is cancelled when a reset ends what the client was doing; work that takes frames stops at it.</summary>
    public CancellationToken ResetToken => _running.Token;

    public bool IsResetting => !_reset.IsCompleted;

    /// <summary>Leaves a game whose link is lost: ends it, connects anew and returns to the title.</summary>
    public Task ResetAll(bool inGame) => Reset(async () =>
    {
        await Host.Routines.Delay(PauseSeconds);
        Host.Log.Guard(GameEntry.NetSvc.Init);
        if (inGame)
            await Host.Routines.Delay(PauseSeconds);
    });

    /// <summary>Ends game, windows and tables at once, and opens the splash.</summary>
    public Task ReturnToTitle() => Reset(() => Task.CompletedTask);

    /// <summary>One reset at a time: whoever asks meanwhile gets the one that runs.</summary>
    private Task Reset(Func<Task> takeLeave)
    {
        if (IsResetting)
            return _reset;
        TaskCompletionSource done = new();
        _reset = done.Task;
        GameEntry.Forget(Run());
        return done.Task;

        async Task Run()
        {
            try
            {
                StopRunningWork();
                await takeLeave();
                await ClearEverything();
                await OpenSplash();
            }
            catch (Exception exception)
            {
                GameEntry.ShowFailure(exception);
            }

            done.SetResult();
        }
    }

    private void StopRunningWork()
    {
        Host.Clock.TimeScale = 1;
        var stopped = _running;
        _running = new CancellationTokenSource();
        Host.Log.Guard(stopped.Cancel);
    }

    private async Task ClearEverything()
    {
        // Windows first: they go in the next frame, and read the tables until then.
        for (var pass = 0; pass < MostClosingPasses && (pass == 0 || GameEntry.UI.WindowCount > 0); pass++)
        {
            StopRunningWork();
            GameEntry.UI.CloseAllUIWindowWithoutProgress();
            await Host.Routines.NextFrame();
        }

        foreach (var scene in Host.Scenes.Loaded.Except([Host.Scenes.Permanent, Owner.Scene!]).ToArray())
            Host.Log.Guard(() => Host.Scenes.Unload(scene.Name));
        Host.Log.Guard(GameEntry.Content.DestroyTables);
        Host.Log.Guard(Host.Assets.UnloadUnused);
    }
}
