using Hexbond.Engine.Assets;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Reading;
using Hexbond.Simulation.Battle.Board;
using Hexbond.Simulation.Data;
using Hexbond.Simulation.Data.Rows;
using Hexbond.Simulation.Lockstep;

namespace Hexbond.Game.Match;

/// <summary>The tables, trees and board of every battle, read once.</summary>
public sealed class BattleContent : IResourceManager
{
    private readonly AssetLibrary _assets;
    private readonly GraphLibrary _graphs;
    private readonly MapData _map;

    public BattleContent(AssetLibrary assets)
    {
        _assets = assets;
        Tables = new DataTableComponent(this);
        foreach (var name in ExcelGlobal.DataTableNames)
            Tables.LoadDataTableAsync(name, LoadType.Bytes).GetAwaiter().GetResult();
        _graphs = new GraphLibrary(Tables.GetAllDataRow<DRTacticData>().Select(row => ReadTree(row.TacticPath)).Distinct());
        _map = MapData.Parse(ReadText(MapData.AssetName));
    }

    public DataTableComponent Tables { get; }

    public WorldSetup NewSetup(int seed, IBattleListener? listener = null) =>
        new() { RandomSeed = seed, Tables = Tables, Graphs = _graphs, Map = _map, Listener = listener };

    Task<T?> IResourceManager.LoadAssetAsync<T>(string assetName) where T : class => _assets.LoadAsync<T>(assetName);

    private GraphFile ReadTree(string name) => new($"trees/{name}.json", ReadText($"trees/{name}"));

    private string ReadText(string path) =>
        _assets.Load<string>(path) ?? throw new FileNotFoundException($"The battle needs '{path}'.");
}
