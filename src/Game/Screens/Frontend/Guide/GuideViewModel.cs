using System.Numerics;
using CommunityToolkit.Mvvm.ComponentModel;
using Hexbond.Engine.Binding;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI;
using Hexbond.Game.App.Windows;
using Hexbond.Game.Online.Account;

namespace Hexbond.Game.Screens.Frontend.Guide;

/// <summary>
/// One opening of the tutorial's overlay. The step belongs to the account; a tap or the overlay's closing counts it on.
/// </summary>
public sealed partial class GuideViewModel(GameEntry gameEntry) : OptionBase(gameEntry)
{
    private bool _isClosed;

    [ObservableProperty]
    public partial bool BGInteractable { get; set; } = true;

    /// <summary>False: the whole overlay lets touches through, and the screen below decides what counts.</summary>
    [ObservableProperty]
    public partial bool BGBlocksRaycasts { get; private set; } = true;

    [ObservableProperty]
    public partial string GuideTips { get; private set; } = "";

    /// <summary>Where the tip is, in pixels from its place low on the screen.</summary>
    [ObservableProperty]
    public partial Vector2 TipLocalPostion { get; private set; }

    [ObservableProperty]
    public partial float TipAlpha { get; private set; }

    [ObservableProperty]
    public partial float FingerAlpha { get; private set; }

    [ObservableProperty]
    public partial Vector3 FingerPosition { get; private set; }

    [ObservableProperty]
    public partial Color MaskColor { get; private set; } = Color.Clear;

    [ObservableProperty]
    public partial float ArrowAlpha { get; private set; }

    [ObservableProperty]
    public partial string ArrowText { get; private set; } = "";

    [ObservableProperty]
    public partial Vector3 ArrowPosition { get; private set; }

    [ObservableProperty]
    public partial float ScoreAlpha { get; private set; }

    /// <summary>Moves the main mask's hole; null closes it.</summary>
    public InteractionRequest<SceneObject?> SetUIGuideTarget { get; } = new();

    public InteractionRequest<bool> StartFingerDragAnim { get; } = new();
    public InteractionRequest<int> StartScoreAnim { get; } = new();

    /// <summary>What the opener wants the guide to point at.</summary>
    public SceneObject? Obj1 { get; set; }

    /// <summary>What the arrow points at while the hole is round <see cref="Obj1"/>.</summary>
    public SceneObject? Obj2 { get; set; }

    /// <summary>The window's masks for the three rounds, from the top down.</summary>
    public IReadOnlyList<UIHollowOutMask> BandMasks { get; set; } = [];

    private RoleService Role => GameEntry.Role;

    /// <summary>Opens the overlay with this view model, and shows the account's step.</summary>
    public async Task Open()
    {
        await GameEntry.UI.OpenWindow<GuideWindow>("Guide/GuideWindow", this);
        OperationGuide();
    }

    public void OperationGuide() => SetTipsByGuideStep(Role.GuideStep);

    public void BGClick()
    {
        if (_isClosed || GuideSteps.Find(Role.GuideStep) is not { GoesOnByTap: true })
            return;
        SendGuideStep();
        OperationGuide();
    }

    /// <summary>Counts the step on. Nothing is sent.</summary>
    public void SendGuideStep() => Role.GuideStep++;

    /// <summary>Closes the overlay and counts the step on, once.</summary>
    public override void Close()
    {
        if (_isClosed)
            return;
        _isClosed = true;
        base.Close();
        SendGuideStep();
    }

    /// <summary>The overlay has gone with all other windows: its step was not done, and won't be counted.</summary>
    public void Abandon() => _isClosed = true;

    /// <summary>The active object of this name on any screen. One that is missing is logged.</summary>
    public SceneObject? Find(string name)
    {
        var found = GameEntry.Host.Scenes.FindAll<RectTransform>().LastOrDefault(rect => rect.Owner.Name == name);
        if (found is null)
        {
            var step = GuideSteps.Find(Role.GuideStep)?.Name;
            GameEntry.Host.Log.Error(
                $"Guide step {Role.GuideStep}, \"{step}\", points at '{name}', which is not on the screen.");
        }

        return found?.Owner;
    }
}
