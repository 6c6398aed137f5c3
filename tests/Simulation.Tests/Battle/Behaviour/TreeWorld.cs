using Hexbond.Rounds;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Behaviour;
using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Reading;
using Hexbond.Simulation.Battle.Listening;
using Hexbond.Simulation.Battle.Units.Buffs;
using Hexbond.Simulation.Data;
using Hexbond.Simulation.Data.Rows;
using Hexbond.Simulation.Lockstep;
using Hexbond.Simulation.Lockstep.Entities;
using Hexbond.Simulation.Tests.Lockstep;

namespace Hexbond.Simulation.Tests.Battle.Behaviour;

/// <summary>
/// A running world with the given trees, which writes down what they say. The first tree is the tactic 1 and bears the
/// name "1", and the buff 1 runs it; and so on.
/// </summary>
internal sealed class TreeWorld : IBattleListener, ISystemProbe
{
    private string _diary = "";

    public const int BuffWithoutTree = 100;
    public const int MaxLayer = 2;

    public TreeWorld(params string[] trees)
    {
        var tables = new DataTableComponent(new GameTables());
        var ids = Enumerable.Range(1, trees.Length);
        tables.CreateDataTable(
            typeof(DRTacticData), null, string.Join('\n', ids.Select(id => $"\t{id}\t\t{id}\tFalse")));
        tables.CreateDataTable(
            typeof(DRBuff),
            null,
            string.Join('\n', ids.Select(id => $"\t{id}\t{id}\t{MaxLayer}\t-1\tFalse\t0\t\t0"))
                + $"\n\t{BuffWithoutTree}\t0\t{MaxLayer}\t-1\tFalse\t0\t\t0");
        var files = trees.Select((text, place) => new GraphFile($"trees/{place + 1}.json", text));
        var setup = new BattleSetup
        {
            RandomSeed = 7,
            Tables = tables,
            Graphs = new GraphLibrary(files, typeof(Say).Assembly),
            Listener = this,
            Probe = this,
            CollectGarbage = () => _diary += "collect ",
        };
        World = new TestWorld(setup, typeof(TacticSystem), typeof(EntitySystem), typeof(BuffSystem));
        World.OnInit();
        World.OnEnter(null).GetAwaiter().GetResult();
        World.GameStart();
        _diary = "";
    }

    public TestWorld World { get; }

    public TacticSystem Tactics => World.GetSystem<TacticSystem>()!;

    public List<BattleEffectData> Effects { get; } = [];

    int IBattleListener.CreateEffect(in BattleEffectData effect)
    {
        Effects.Add(effect);
        return 0;
    }

    void IBattleListener.ShowToast(string message) => _diary += $"{message} ";

    void ISystemProbe.Begin(string key) => _diary += $"[{key} ";

    void ISystemProbe.End(string key, int milliseconds, int heap) => _diary += "] ";

    /// <summary>Starts a tree; the diary tells with + or - how it ends.</summary>
    public int Start(int tactic = 1) =>
        Tactics.ExecuteTree(null, null, tactic, success => _diary += success ? "+ " : "- ");

    /// <summary>The same with a state machine.</summary>
    public int StartMachine(int tactic = 1, params ReadOnlySpan<BehaviourTreeMessage> messages) =>
        Tactics.ExecuteFsm(null, null, messages, tactic, success => _diary += success ? "+ " : "- ");

    public void Step(int steps = 1)
    {
        for (var i = 0; i < steps; i++)
        {
            _diary += "| ";
            World.StepOnce();
        }
    }

    /// <summary>What was said since the last call, with a | between the logic steps.</summary>
    public string Read()
    {
        var diary = _diary.TrimEnd();
        _diary = "";
        return diary;
    }
}
