using Hexbond.Engine.Assets;
using Hexbond.Engine.Dormant.Video;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.Timing;
using Hexbond.Engine.UI.Controls;
using Hexbond.Engine.UI.PointerInput;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Cutscene;

/// <summary>
/// Plays the cutscene over the whole screen. Holding fills a bar that skips it; letting go empties the bar.
/// </summary>
public sealed class CGWindow : AppWindow<CGViewModel>, IPointerListener
{
    public const string ClipName = "CGVideo";

    private const float ShortestSkipTime = 3;
    private const float LongestSkipTime = 10;

    private bool _isTouchSkip;

    [Child]
    public VideoPlayer VideoPlayer { get; set; } = null!;

    [Child]
    public Image SkipBar { get; set; } = null!;

    [Child]
    public SceneObject SkipRoot { get; set; } = null!;

    /// <summary>The seconds of holding that skip, from 3 to 10.</summary>
    public float SkipTime { get; set; }

    public bool EnableTouchSkip { get; set; } = true;

    public bool ListensTo(PointerEventKind kind) => kind is PointerEventKind.Down or PointerEventKind.Up;

    public void OnPointer(PointerEventKind kind, in PointerEvent e) => _isTouchSkip = kind == PointerEventKind.Down;

    /// <summary>A routine, which the window starts when it is shown.</summary>
    public IEnumerable<Wait> PlayVideo()
    {
        if (GameEntry.Resource.LoadAsset<VideoClip>(ClipName) is not { } clip)
        {
            ViewModel.Exit();
            yield break;
        }

        VideoPlayer.Clip = clip;
        Host.Log.Info("Preparing Video");
        VideoPlayer.Prepare();
        if (!VideoPlayer.IsPrepared)
            yield break;

        Host.Log.Info("Done Preparing Video");
        VideoPlayer.Play();
        Host.Log.Info("Playing Video");
        while (VideoPlayer.IsPlaying)
        {
            Host.Log.Warning($"Video Time: {(int)VideoPlayer.Time}");
            yield return Wait.Frame;
        }

        Host.Log.Info("Done Playing Video");
    }

    public void EndReached() => ViewModel.Exit();

    public void OnVideoPlayError(string message) => ViewModel.Exit();

    protected override void Bind(CGViewModel model)
    {
        model.UpdateSkipTime(Math.Clamp(SkipTime, ShortestSkipTime, LongestSkipTime));
        Bindings.Show(model, m => m.SkipProgress / m.SkipTime, fraction => SkipBar.FillAmount = fraction);
        Bindings.Show(model, m => m.SkipProgress > 0, isShown => SkipRoot.Active = isShown);
        VideoPlayer.Ended += EndReached;
        VideoPlayer.Failed += OnVideoPlayError;
    }

    protected override void OnAfterShow() => Host.Routines.Start(PlayVideo(), Owner);

    protected override void OnUpdate()
    {
        if (EnableTouchSkip && (_isTouchSkip || ViewModel.SkipProgress > 0))
            ViewModel.UpdateSkipProgress(_isTouchSkip ? Host.Clock.DeltaTime : -Host.Clock.DeltaTime);
    }
}
