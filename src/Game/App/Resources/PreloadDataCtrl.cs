using Hexbond.Simulation.Data;

namespace Hexbond.Game.App.Resources;

/// <summary>Loads at once what the splash would load, for a start outside the scene "Startup".</summary>
public sealed class PreloadDataCtrl(GameEntry gameEntry)
{
    private readonly PreloadGameData _data = new(gameEntry);

    public static Task LoadAudioDataTable(GameEntry gameEntry) =>
        gameEntry.DataTable.LoadDataTableAsync("Audio", LoadType.Bytes);

    /// <returns>True when all rows stand; the error of the first load that fails.</returns>
    public async Task<bool> LoadData()
    {
        await _data.LoadData();
        gameEntry.Base.LoadGameConfig();
        gameEntry.Language.LoadConfig();
        Close();
        return true;
    }

    /// <inheritdoc cref="PreloadGameData.Close"/>
    public void Close() => _data.Close();
}
