using Hexbond.Engine.Scenes;
using Hexbond.Engine.Timing;

namespace Hexbond.Game.Screens.Frontend.Loading;

/// <summary>
/// Adds the change of scenes to a load. Each counter fills up at one step a frame, and the last is seen, too.
/// </summary>
public abstract class LoadingSceneViewModel(GameEntry gameEntry, LoadingInfoViewModel? infoViewModel)
    : LoadingViewModel(gameEntry, infoViewModel)
{
    protected const int SceneSteps = 100;

    private SceneManager Scenes => GameEntry.Host.Scenes;

    public IEnumerable<Wait> UnLoadScene(string sceneName)
    {
        if (sceneName == "")
            yield break;
        Scenes.Unload(sceneName);
        while (ProgressBar.UnloadSceneProgress < SceneSteps)
        {
            ProgressBar.UnloadSceneProgress++;
            yield return Wait.Frame;
        }
    }

    public IEnumerable<Wait> LoadScene(string sceneName)
    {
        if (sceneName == "")
            yield break;
        var load = Scenes.Load(sceneName);
        var built = load.Completion;
        while (!built.IsCompleted)
        {
            if (load.Progress < 0.9f)
                ProgressBar.LoadSceneProgress = (int)(load.Progress * SceneSteps);
            yield return Wait.Frame;
        }

        built.GetAwaiter().GetResult(); // throws what the scene's builder threw
        while (ProgressBar.LoadSceneProgress < SceneSteps)
        {
            ProgressBar.LoadSceneProgress++;
            yield return Wait.Frame;
        }

        Scenes.SetActive(sceneName);
    }

    /// <summary>Counts the steps that the preload has skipped.</summary>
    public IEnumerable<Wait> LoadingReplenish()
    {
        while (ProgressBar.FinishCount < ProgressBar.TotalCount)
        {
            ProgressBar.FinishCount++;
            yield return Wait.Frame;
        }
    }

    public IEnumerable<Wait> WaitingSuccessCondition()
    {
        while (!GameEntry.NetSvc.CheckReady())
            yield return Wait.Frame;
        yield return Wait.Frame;
    }
}
