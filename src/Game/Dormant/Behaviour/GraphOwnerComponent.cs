using Hexbond.Engine.Scenes;
using Hexbond.Simulation;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Game.Dormant.Behaviour;

/// <summary>
/// Gives a scene object a graph. Nothing runs until somebody starts <see cref="Behaviour"/>; from then on the graph
/// follows the component's switch as its two actions say.
/// </summary>
public abstract class GraphOwnerComponent(Type graphType) : Component
{
    private GraphOwner? _behaviour;
    private bool _isHaltedByDisabling;

    /// <summary>Comes once, when a load in the background is done, unless the enable action is to do nothing.</summary>
    public event Action? StartEvent;

    /// <summary>The name of the graph's file. Once that is loaded, only a switch gives the owner another.</summary>
    public string GraphName { get; set; } = "";

    public UpdateMode UpdateMode
    {
        get;
        set
        {
            field = value;
            _behaviour?.UpdateMode = value;
        }
    }

    public EnableAction EnableAction { get; set; }

    public DisableAction DisableAction { get; set; }

    /// <summary>They are bound when the graph is loaded.</summary>
    public List<ExposedParameter> ExposedParameters { get; set; } = [];

    /// <summary>Starts, pauses and stops the graph, and holds its variables. The first use loads the graph.</summary>
    public GraphOwner Behaviour => _behaviour ?? Load();

    /// <summary>Whether there is a graph for <see cref="Behaviour"/> to load.</summary>
    public bool HasGraph => !IsDestroyed && (_behaviour is not null || GraphName != "");

    private protected Graph? Graph => HasGraph ? Behaviour.Graph : null;

    private GraphTicker Ticker => StageGraphs.Of(Host).Ticker;

    /// <summary>
    /// Makes copies of the graph ahead of their use, for this owner and its like. It does nothing if there is no
    /// graph, or if some owner has loaded it before.
    /// </summary>
    public async Task Initialize(FirstActivation firstActivation = FirstActivation.OnStart, int copyCount = 1)
    {
        if (!HasGraph)
            return;

        var (ticker, asset) = (Ticker, FindAsset(GraphName));
        if (firstActivation != FirstActivation.Async || ticker.CheckGraphInitialized(asset))
        {
            ticker.Initialize(asset, copyCount);
            return;
        }

        // Making a copy touches nothing of the stage, so any thread may do it.
        var copies = await Task.Run(
            () => Enumerable.Range(0, copyCount).Select(_ => new GraphOwner(ticker, asset)).ToList());
        copies.ForEach(ticker.SetInstance);
        if (!IsDestroyed && _behaviour is not { IsRunning: true } && EnableAction == EnableAction.EnableBehaviour)
            InvokeStartEvent();
    }

    public void InvokeStartEvent()
    {
        (var startEvent, StartEvent) = (StartEvent, null);
        startEvent?.Invoke();
    }

    /// <summary>Goes on with another graph of the same kind, or begins with it.</summary>
    public void SwitchBehaviour(string graphName, Action<bool>? callback = null, UpdateMode? updateMode = null)
    {
        var asset = FindAsset(graphName);
        GraphName = graphName;
        if (_behaviour is null)
            Behaviour.StartBehaviour(callback, updateMode);
        else
            _behaviour.SwitchBehaviour(asset, callback, updateMode);
    }

    protected override void OnEnable()
    {
        (var wasHalted, _isHaltedByDisabling) = (_isHaltedByDisabling, false);
        if (!wasHalted || EnableAction == EnableAction.DoNothing)
            return;

        // A paused graph that somebody has stopped meanwhile stays stopped.
        if (DisableAction == DisableAction.DisableBehaviour || Behaviour.IsPaused)
            Behaviour.StartBehaviour(updateMode: Behaviour.Graph.UpdateMode);
    }

    protected override void OnDisable()
    {
        if (_behaviour is not { IsRunning: true } behaviour || DisableAction == DisableAction.DoNothing)
            return;

        _isHaltedByDisabling = !behaviour.IsPaused;
        if (DisableAction == DisableAction.PauseBehaviour)
            behaviour.PauseBehaviour();
        else
            behaviour.StopBehaviour();
    }

    protected override void OnDestroy()
    {
        if (_behaviour is null)
            return;

        _behaviour.Ticker.Unregister(_behaviour);
        if (_behaviour.IsRunning)
            _behaviour.StopBehaviour();
    }

    // The copy stays with this owner for good, since it keeps its variables between runs.
    private GraphOwner Load()
    {
        ObjectDisposedException.ThrowIf(IsDestroyed, this);
        var behaviour = Ticker.GetInstance(FindAsset(GraphName));
        behaviour.SceneObject = Owner;
        behaviour.Router = Owner.GetOrAddComponent<EventRouter>();
        behaviour.Name = Owner.Name;
        behaviour.UpdateMode = UpdateMode;
        behaviour.BindExposedParameters(ExposedParameters);
        Ticker.Register(behaviour);
        return _behaviour = behaviour;
    }

    private GraphAsset FindAsset(string name) =>
        Ticker.World.Graphs.Find(name) is { } asset && asset.GraphType == graphType
            ? asset
            : throw new KeystoneException($"There is no {graphType.Name} '{name}' for '{Owner.Name}'.");
}

/// <summary>How an owner loads its graph: the first two at once, the last on another thread.</summary>
public enum FirstActivation
{
    OnEnable = 0,
    OnStart = 1,
    Async = 2,
}

/// <summary>What becomes of a graph that was halted with its owner, when the owner is switched on again.</summary>
public enum EnableAction
{
    /// <summary>It starts anew, or goes on if it was paused.</summary>
    EnableBehaviour = 0,
    DoNothing = 1,
}

/// <summary>What becomes of a running graph when its owner is switched off.</summary>
public enum DisableAction
{
    /// <summary>It ends with success.</summary>
    DisableBehaviour = 0,
    PauseBehaviour = 1,
    DoNothing = 2,
}
