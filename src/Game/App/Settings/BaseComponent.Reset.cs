using Hexbond.Engine.Scenes;
using Hexbond.Engine.Timing;
using Hexbond.Engine.UI;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Lockstep;

namespace Hexbond.Game.App.Settings;

// The way back to the title. Each step is guarded by itself: whatever fails, the splash opens.
public sealed partial class BaseComponent
{
    private const double PauseSeconds = 0.5;

    /// <summary>A dismissal may open the next window; no chain of them is longer than this.</summary>
    private const int MostClosingPasses = 4;

    private CancellationTokenSource _running = new();
    private Task _reset = Task.CompletedTask;

    /// <summary>Is cancelled when a reset ends what the client was doing; work that takes frames stops at it.</summary>
    public CancellationToken ResetToken => _running.Token;

    /// <summary>
    /// Ends the game, connects anew, and opens the splash over nothing. Whoever asks meanwhile gets the reset that
    /// runs.
    /// </summary>
    public Task ResetAll(bool inGame) => _reset.IsCompleted ? _reset = Reset(inGame) : _reset;

    /// <summary>
    /// Ends the game, whether it runs or is still loading, and leaves nothing of it: no work, window or scene.
    /// </summary>
    public async Task ClearBattle()
    {
        GameEntry.Game.GamePause();
        await CloseAllWindows(); // one that was about to open would miss the world
        Host.Log.Guard(() => GameEntry.Game.ClearGame(unloadScene: true));
        foreach (var scene in Host.Scenes.Loaded.Except([Host.Scenes.Permanent, Owner.Scene!]).ToArray())
            Host.Log.Guard(() => Host.Scenes.Unload(scene.Name));
    }

    private async Task Reset(bool inGame)
    {
        var (game, log) = (GameEntry.Game, Host.Log);
        SceneObject? backdrop = null; // holds the title scene until the splash does
        log.Guard(() => backdrop = GameEntry.UI.LoadView<RectTransform>(
            AssetUtility.GetUIFormAsset("Title/Backdrop"), GameEntry.UI.MInstanceRoot)?.Owner);
        backdrop?.Active = game.BaseWorld is null; // a battle stays in sight until the loading window covers it
        StopRunningWork();
        log.Guard(() => game.NotifyGameEvent(new GameEventMessager(this, GameEventType.End)));
        if (game.BaseWorld is { } world)
        {
            log.Guard(() => world.EntitySystem?.AllHeroDead());
            log.Guard(game.LoadLoadingWindow);
        }

        await Host.Routines.Delay(PauseSeconds);
        log.Guard(GameEntry.NetSvc.Init);
        if (inGame)
            await Host.Routines.Delay(PauseSeconds);
        backdrop?.Active = true; // the loading window goes before the splash comes
        await ClearBattle(); // before the tables, which its windows read until they have gone
        log.Guard(GameEntry.Content.DestroyTables);
        log.Guard(Host.Assets.UnloadUnused);
        try
        {
            await OpenSplash();
        }
        catch (Exception exception)
        {
            GameEntry.ShowFailure(exception);
        }

        await Host.Routines.NextFrame(); // in which the splash appears
        backdrop?.Destroy();
    }

    private void StopRunningWork()
    {
        Host.Clock.TimeScale = 1;
        var stopped = _running;
        _running = new CancellationTokenSource();
        Host.Log.Guard(stopped.Cancel);
    }

    private async Task CloseAllWindows()
    {
        for (var pass = 0; pass < MostClosingPasses && (pass == 0 || GameEntry.UI.WindowCount > 0); pass++)
        {
            GameEntry.UI.CloseAllUIWindowWithoutProgress();
            StopRunningWork(); // afterwards, or a load that it ends would fade first, and uncover the others
            // A fade that is under way holds the dismissals back.
            await Host.Routines.Start([Wait.Until(() => Host.UI.Transitions.IsIdle)]);
        }
    }
}
