using System.Numerics;
using Hexbond.Engine.Input;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Notices;

/// <summary>A point of the scene at which the player can do something.</summary>
public sealed class InstructViewModel(GameEntry gameEntry, Vector3 position, Action? callBack) : OptionBase(gameEntry)
{
    public Vector3 InstructPoint => position;

    public void OnInstructTip() => callBack?.Invoke();
}

/// <summary>A button over a point of the scene. The F key does the same, when it is let go.</summary>
public sealed class InstructWindow : AppWindow<InstructViewModel>
{
    private static readonly Vector2 Lift = new(0, 150);

    [Child]
    public Button TipBtn { get; set; } = null!;

    protected override void Bind(InstructViewModel model)
    {
        if (GameEntry.Scene.MainCamera.WorldToScreen(model.InstructPoint) is { } pixel)
            TipBtn.Owner.Get<RectTransform>()!.AnchoredPosition = GameEntry.UI.RootTransform.ToLocalPoint(pixel) + Lift;
        TipBtn.Clicked += model.OnInstructTip;
    }

    protected override void OnUpdate()
    {
        if (Host.Input.WasReleased(Key.F))
            ViewModel.OnInstructTip();
    }
}
