using Hexbond.Engine.Binding;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Engine.UI.Windows;
using Hexbond.Game.App;

namespace Hexbond.Game.Dormant.Screens.Lobby;

/// <summary>The panel with the player's avatar, name, level and experience.</summary>
public sealed class MainRoleInfoView : View
{
    [Child]
    public Text NameText { get; set; } = null!;

    [Child]
    public Text LevelText { get; set; } = null!;

    [Child]
    public Image LevelProgress { get; set; } = null!;

    [Child]
    public Image Icon { get; set; } = null!;

    public void Init(RoleViewModel role)
    {
        var icons = Host.Services.Resolve<ConverterRegistry>().Find(Constant.Convert.Item_Icon);
        Bindings.Dispose();
        Bindings.Show(role, r => r.Name, name => NameText.Content = name);
        Bindings.Show(role, r => $"{r.Level}", level => LevelText.Content = level);
        Bindings.Show(role, r => r.MaxExp == 0 ? 1 : (float)r.Exp / r.MaxExp, fill => LevelProgress.FillAmount = fill);
        Bindings.Show(role, r => $"UserHead{r.Avatar}", name => Icon.Sprite = (Sprite?)icons?.Convert(name));
    }
}
