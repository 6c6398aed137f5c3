using Hexbond.Engine.Assets;
using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Reading;
using Hexbond.Simulation.Battle.Board;
using Hexbond.Simulation.Data;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Game.App.Resources;

/// <summary>
/// What every battle is made of: the tables, the behaviour trees and the board. A failure names its file.
/// </summary>
public sealed class ContentComponent : KeystoneComponent
{
    private const string TreeFolder = "trees";

    private GraphLibrary? _graphs;
    private MapData? _map;

    /// <summary>Empty until <see cref="LoadTables"/>.</summary>
    public DataTableComponent Tables { get; private set; } = null!;

    /// <summary>Every tree there is, also those that only other trees name.</summary>
    public GraphLibrary Graphs => _graphs ??= new GraphLibrary(
        from path in Host.Assets.List<string>(TreeFolder).Distinct().Order(StringComparer.Ordinal)
        select new GraphFile($"{path}.json", GameEntry.Resource.RequireText(path)));

    public MapData Map => _map ??= ReadMap();

    public override void Init() => Tables = new DataTableComponent(GameEntry.Resource.ResourceManager);

    /// <summary>Loads the game's tables in their order.</summary>
    public async Task LoadTables(Action? onTableLoaded = null)
    {
        foreach (var name in ExcelGlobal.DataTableNames)
        {
            await LoadTable(name);
            onTableLoaded?.Invoke();
        }
    }

    public async Task LoadTable(string name)
    {
        var path = AssetUtility.GetDataTableAsset(name, LoadType.Bytes);
        if (!Host.Assets.Has<byte[]>(path))
            throw new FileNotFoundException($"The file '{path}' is missing.");
        try
        {
            await Tables.LoadDataTableAsync(name, LoadType.Bytes);
        }
        catch (Exception exception) when (exception is not AssetException)
        {
            throw new AssetException(path, exception.Message, exception);
        }
    }

    /// <summary>
    /// Reads trees and board now, so that a fault in them shows at the start and not in the first fight.
    /// </summary>
    public void LoadTreesAndBoard()
    {
        _ = Map;
        if (Tables.GetAllDataRow<DRTacticData>().FirstOrDefault(row => Graphs.Find(row.TacticPath) is null) is { } lost)
            throw new FileNotFoundException($"The file '{TreeFolder}/{lost.TacticPath}.json' is missing.");
    }

    public void DestroyTables()
    {
        foreach (var name in ExcelGlobal.DataTableNames)
            Tables.DestroyDataTable(name);
    }

    private MapData ReadMap()
    {
        var text = GameEntry.Resource.RequireText(MapData.AssetName);
        try
        {
            return MapData.Parse(text);
        }
        catch (Exception exception)
        {
            throw new AssetException(MapData.AssetName, exception.Message, exception);
        }
    }
}
