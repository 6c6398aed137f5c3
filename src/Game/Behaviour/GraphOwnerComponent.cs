using Hexbond.Engine.Scenes;
using Hexbond.Simulation;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Game.Behaviour;

/// <summary>
/// Gives a scene object a graph. Nothing runs until somebody starts <see cref="Behaviour"/>; from then on the graph
/// follows the component's switch as its two actions say.
/// </summary>
public abstract class GraphOwnerComponent(Type graphType) : Component
{
    private GraphOwner? _behaviour;
    private bool _isHaltedByDisabling;

    /// <summary>Comes once, when the graph is loaded, unless the enable action is to do nothing.</summary>
    public event Action? StartEvent;

    /// <summary>The name of the graph's file.</summary>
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
    public GraphOwner Behaviour => _behaviour ?? Initialize();

    /// <summary>Goes on with another graph of the same kind.</summary>
    public void SwitchBehaviour(string graphName, Action<bool>? callback = null, UpdateMode? updateMode = null) =>
        Behaviour.SwitchBehaviour(FindAsset(graphName), callback, updateMode);

    protected override void OnEnable()
    {
        (var wasHalted, _isHaltedByDisabling) = (_isHaltedByDisabling, false);
        if (wasHalted && EnableAction == EnableAction.EnableBehaviour)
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
        _behaviour?.Ticker.Unregister(_behaviour);
        if (_behaviour is { IsRunning: true })
            _behaviour.StopBehaviour();
    }

    private GraphOwner Initialize()
    {
        ObjectDisposedException.ThrowIf(IsDestroyed, this);
        var ticker = StageGraphs.Of(Host).Ticker;
        var behaviour = new GraphOwner(ticker, FindAsset(GraphName))
        {
            SceneObject = Owner,
            Name = Owner.Name,
            UpdateMode = UpdateMode,
        };
        behaviour.BindExposedParameters(ExposedParameters);
        behaviour.CustomEvent += graphEvent => Owner.Get<EventRouter>()?.InvokeCustomEvent(graphEvent);
        ticker.Register(behaviour);
        _behaviour = behaviour;
        if (EnableAction == EnableAction.EnableBehaviour)
            StartEvent?.Invoke();

        return behaviour;
    }

    private GraphAsset FindAsset(string name) =>
        StageGraphs.Of(Host).Ticker.World.Graphs.Find(name) is { } asset && asset.GraphType == graphType
            ? asset
            : throw new KeystoneException($"There is no {graphType.Name} '{name}' for '{Owner.Name}'.");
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
