using Hexbond.Engine;
using Hexbond.Engine.Audio;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Timing;
using Hexbond.Game.Presentation.Battle;
using Hexbond.Game.Presentation.Board;
using Hexbond.Game.Screens.Battle;
using Hexbond.Simulation.Battle.Rounds;
using Hexbond.Simulation.Battle.Units.Teams;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Game.Match;

/// <summary>Two random sides meet, round after round, for as long as somebody watches.</summary>
public sealed class PracticeMatch : Component
{
    private const double CheerSeconds = 4.5;

    /// <summary>Its heroes stand on the near half of the board.</summary>
    private const FactionEnum Own = FactionEnum.Opponent;

    private const int SideSize = 5;

    private BattleStage _stage = null!;
    private FightWindow _window = null!;
    private SceneObject? _round;
    private SoundEvent _music = null!;
    private int _number;

    public BattleContent Content { get; private set; } = null!;

    /// <summary>Whether our heroes wait for the player to release their skills.</summary>
    public bool IsPlayedByHand { get; set; } = true;

    /// <summary>Who fights on our side from the next round on; anybody when it is null.</summary>
    public IReadOnlyList<int>? OwnHeroes { get; set; }

    public static PracticeMatch Open(EngineHost host)
    {
        BoardCamera.Create(host.Scenes.Active);
        return host.Scenes.Create("Practice").Add<PracticeMatch>();
    }

    /// <summary>Breaks off the round that is being fought, if any.</summary>
    public void BeginRound()
    {
        _round?.Destroy();
        _round = Owner.AddChild("Round");
        _window.BeginRound(++_number);
        _music.Start();
        var own = OwnHeroes ?? Choose(SideSize, []);
        var others = Choose(own.Count, own);

        var view = (BattleView)_round.Add(new BattleView { Stage = _stage, Window = _window });
        var world = new RoundWorld(Content.NewSetup(Random.Shared.Next(), view));
        world.Round.SelfFaction = Own;
        world.Round.IsPlayedByHand = IsPlayedByHand;
        world.Round.Begin(others, own);
        _round.Add(new RoundPlayer { World = world, View = view });
        _window.ShowHeroHead(world.EntitySystem!.GetAllHeroEntity().Where(hero => hero.Faction == Own));
        Host.Routines.Start(End(world, view), _round);
    }

    protected override void OnCreate()
    {
        Content = new BattleContent(Host.Assets);
        _stage = new BattleStage(Host);
        _window = FightWindow.Open(Host, Owner, Content.Tables, _stage.Portraits);
    }

    protected override void OnStart()
    {
        _music = Host.Sounds.Create("event:/Level/Fight");
        BeginRound();
    }

    protected override void OnDestroy()
    {
        _music.Stop(StopMode.AllowFadeOut);
        _music.Release();
    }

    private IEnumerable<Wait> End(RoundWorld world, BattleView view)
    {
        yield return Wait.Until(() => world.Round.Loser != FactionEnum.None);
        yield return Wait.Seconds(0.8);
        // The result has a tune of its own.
        _music.Stop(StopMode.AllowFadeOut);
        _window.ShowResult(isWon: world.Round.Loser != Own);
        view.Cheer();
        yield return Wait.Seconds(CheerSeconds);
        BeginRound();
    }

    /// <summary>Nobody is seen twice in a round.</summary>
    private IReadOnlyList<int> Choose(int count, IReadOnlyList<int> taken)
    {
        int[] heroes = [.. Content.Tables.GetAllDataRow<DRHero>().Select(hero => hero.Id).Except(taken)];
        Random.Shared.Shuffle(heroes);
        return heroes[..count];
    }
}
