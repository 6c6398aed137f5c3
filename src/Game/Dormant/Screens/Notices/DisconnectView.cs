using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game.App;
using Hexbond.Game.App.Resources;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Notices;

/// <summary>Why the connection has ended, and the two ways on.</summary>
public sealed class DisconnectViewModel(GameEntry gameEntry, int reason) : OptionBase(gameEntry)
{
    public const int LoggedInElsewhere = 2;

    public string Text { get; } = reason == LoggedInElsewhere ? "账号异地登录" : "与服务器断开连接";

    public void ReConnect() => Toast.ShowError(GameEntry, "正在开发中");

    /// <summary>Before the first game, lets go of all that belongs to the account. It opens no window.</summary>
    public void ReLogin()
    {
        if (GameEntry.Game.GameData is not null)
            return;
        GameEntry.UI.CloseAllUIWindow();
        GameEntry.RegisterServices();
        GameEntry.Network.DestroyNetworkChannel(Constant.NetWork.MainChannel);
        new PreloadGameData(GameEntry).Close();
        GameEntry.Game.ClearGame(unloadScene: false);
    }
}

/// <summary>Tells the player that the connection has ended.</summary>
public sealed class DisconnectView : AppWindow<DisconnectViewModel>
{
    [Child]
    public Text Context { get; set; } = null!;

    [Child]
    public Button BtnReConnect { get; set; } = null!;

    [Child]
    public Button BtnReLogin { get; set; } = null!;

    protected override void Bind(DisconnectViewModel model)
    {
        Context.Content = GameEntry.Language.Translate(model.Text);
        Bindings.Click(BtnReConnect, model.ReConnect);
        Bindings.Click(BtnReLogin, model.ReLogin);
    }
}
