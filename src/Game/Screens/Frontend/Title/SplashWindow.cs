using Hexbond.Game.App.Windows;
using Hexbond.Game.Screens.Frontend.Login;

namespace Hexbond.Game.Screens.Frontend.Title;

/// <summary>
/// The first window, and the one that every way back to the title passes: it loads tables and settings.
/// </summary>
public sealed class SplashWindow : AppWindow
{
    public Task LoadNeedDataTable() => GameEntry.Content.LoadTables();

    /// <summary>Loads the game's settings of that name, and then those of the languages.</summary>
    public void LoadGameConfig(string configName)
    {
        GameEntry.Base.LoadGameConfig(configName);
        GameEntry.Language.LoadConfig();
    }

    public Task OpenStartWindow() => GameEntry.UI.OpenWindow<LoginWindow>("LoginWindow", new LoginViewModel(GameEntry));

    protected override void OnShow() => GameEntry.Forget(StartUp());

    private async Task StartUp()
    {
        try
        {
            await LoadNeedDataTable();
            LoadGameConfig("GameConfig");
            GameEntry.Content.LoadTreesAndBoard();
            await OpenStartWindow();
            CloseWindow();
        }
        catch (Exception exception)
        {
            GameEntry.ShowFailure(exception);
        }
    }
}
