using Hexbond.Engine.Binding;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Lobby;

/// <summary>
/// The larger lobby. Whoever opens it fills its role panel and money bar, and gives its other buttons work.
/// </summary>
public sealed class MainWindow : AppWindow<MainViewModel>
{
    [Child]
    public Button BtnDraw { get; set; } = null!;

    [Child]
    public Button BtnPhoto { get; set; } = null!;

    [Child]
    public Button BtnPose { get; set; } = null!;

    [Child]
    public Button BtnSetting { get; set; } = null!;

    [Child]
    public MainRoleInfoView RoleInfoView { get; set; } = null!;

    [Child]
    public MoneyView MoneyView { get; set; } = null!;

    /// <summary>The panels, by the full name of their view model's type.</summary>
    public Dictionary<string, UIViewBase> LoadedViews { get; } = [];

    public void OpenView(Interaction<OptionBase> request) =>
        LoadedViews[request.Payload.GetType().FullName!].Visibility = true;

    protected override void Bind(MainViewModel model)
    {
        Bindings.Click(BtnSetting, model.OpenSettingCmd);
        Bindings.Click(BtnPhoto, model.OpenPhotoCmd);
    }
}
