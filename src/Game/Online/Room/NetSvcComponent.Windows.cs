using Hexbond.Game.App.Windows;
using Hexbond.Game.Match;
using Hexbond.Game.Screens.Frontend.Loading;

namespace Hexbond.Game.Online.Room;

// What the player sees while the room service waits: the busy circle, and the loading of an online battle.
public sealed partial class NetSvcComponent
{
    private LoadingCircleViewModel? _loadingCircle;

    public Task ShowLoadingCircle()
    {
        CloseLoadingCircle();
        _loadingCircle = new LoadingCircleViewModel(GameEntry);
        return GameEntry.UI.OpenWindow<LoadingCircleWindow>("LoadingCircleWindow", _loadingCircle);
    }

    public void CloseLoadingCircle()
    {
        _loadingCircle?.Close();
        _loadingCircle = null;
    }

    public void CloseLoadingWindow() => GameEntry.Role.CloseLoadingWindow();

    private async Task Loading(GameData data)
    {
        InitRandomSeed();
        await LoadingWindow.Open(GameEntry.Role.GetLoadingViewModel(data), UIComponent.PROGRESSGroup);
        CloseLoadingCircle();
    }
}
