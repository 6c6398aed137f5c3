using Hexbond.Game.App;
using Hexbond.Game.App.Resources;
using Hexbond.Game.Match;
using Hexbond.Game.Screens.Frontend.Loading;
using Hexbond.Protocol.PbAshvale;
using Hexbond.Rounds;
using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Battle.Units.Teams;
using Hexbond.Simulation.Data.Rows;
using Hexbond.Simulation.Lockstep;

namespace Hexbond.Driver;

/// <summary>
/// An online match on a whole client, with all its windows, fed from here instead of by a server. Both sides are ready
/// at once and leave their skills to their heroes.
/// </summary>
public sealed class FedMatch
{
    private const int MapId = 101;

    private readonly GameEntry _entry;
    private double _due;

    /// <summary>
    /// Loads as the loading screen does; <paramref name="runFrame"/> runs the frames that this takes.
    /// </summary>
    public FedMatch(GameEntry entry, SampleMatch sample, Action runFrame)
    {
        _entry = entry;
        var player = new FactionData(SampleMatch.PlayerUid, FactionEnum.Player, isAutoSkill: true);
        var opponent = new FactionData(SampleMatch.OpponentUid, FactionEnum.Opponent, isAutoSkill: true);
        var data = GameData.Online(entry.DataTable.RequireDataRow<DRMap>(MapId), player, opponent, sample.RoomSeed);
        data.DownLoadPlayerData([User(player, sample.Players), User(opponent, sample.Opponents)], entry.DataTable);
        data.GetPlayerDataFormCache();
        data.PreloadBattleData = new PreloadBattleData();
        var preloader = new BattlePreloader(entry, data, data.PreloadBattleData, new ProgressBar());
        preloader.CheckGameAsset().GetAwaiter().GetResult();
        foreach (var _ in preloader.LoadGameAsset())
            runFrame();
        var load = entry.Host.Scenes.Load(data.GetLoadSceneName());
        while (!load.IsDone)
            runFrame();
        data.NextLoadingEnd();
        entry.Host.MainThread.Run(() => entry.Forget(entry.Game.InitGame(data)));

        // The renderer caches the still scene once the camera has rested.
        for (var frame = 0; frame < 3; frame++)
            runFrame();
        entry.Host.MainThread.Run(() =>
        {
            entry.Game.GameReady();
            Flow.GameStart();
        });

        static userInfo User(FactionData side, int[] heroes)
        {
            var user = new userInfo { Uid = side.Uid };
            user.HerosID.AddRange(heroes.Select(id => (long)id));
            return user;
        }
    }

    public FightSystem Flow => _entry.Game.GetSystem<FightSystem>()!;

    /// <summary>Runs the logic steps that fall into a frame of this length.</summary>
    public void Feed(double seconds) => _entry.Host.MainThread.Run(() =>
    {
        for (_due += seconds * LogicStep.PerSecond; _due >= 1; _due--)
        {
            var isSelecting = Flow.Phase == MatchPhase.Select;
            SampleMatch.Step(Flow, isSelecting ? [Ready(FactionEnum.Player), Ready(FactionEnum.Opponent)] : []);
        }
    });

    private static SelectReadyInput Ready(FactionEnum side) => new(side, Ready: true);
}
