using Hexbond.Game.App.Windows;
using Hexbond.Simulation.Data;

namespace Hexbond.Game.App.Resources;

/// <summary>Loads the tables and the item icons, a step of a progress bar for each.</summary>
public sealed class PreloadGameData(GameEntry gameEntry)
{
    public async Task LoadData(ProgressBar? progressBar = null)
    {
        progressBar?.TotalCount += ExcelGlobal.DataTableNames.Count + 1;
        await gameEntry.Content.LoadTables(CountStep);
        await BundleSpriteConverter.RegisterItemIcons(gameEntry);
        CountStep();

        void CountStep() => progressBar?.FinishCount += 1;
    }

    /// <summary>Lets go of the files that the tables were read from.</summary>
    public void Close() => gameEntry.Host.Assets.UnloadUnused();
}
