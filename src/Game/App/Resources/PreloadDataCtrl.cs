using Hexbond.Game.App.Windows;

namespace Hexbond.Game.App.Resources;

/// <summary>Loads at once what the splash would load, for a start outside the scene "Startup".</summary>
public sealed class PreloadDataCtrl(GameEntry gameEntry)
{
    /// <returns>True when all rows stand; the error of the first load that fails.</returns>
    public async Task<bool> LoadData()
    {
        await gameEntry.Content.LoadTables();
        gameEntry.Base.LoadGameConfig();
        gameEntry.Language.LoadConfig();
        await BundleSpriteConverter.RegisterItemIcons(gameEntry);
        Close();
        return true;
    }

    public static Task LoadAudioDataTable(GameEntry gameEntry) =>
        Simulation.Data.DataTableExtension.LoadDataTableAsync(gameEntry.DataTable, "Audio", Simulation.Data.LoadType.Bytes);

    /// <summary>Lets go of the files that the tables were read from.</summary>
    public void Close() => gameEntry.Host.Assets.UnloadUnused();
}
