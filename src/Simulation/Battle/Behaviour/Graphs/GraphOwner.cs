using System.Diagnostics.CodeAnalysis;
using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Trees.Decorators;
using Hexbond.Simulation.Lockstep.Entities;
using Hexbond.Simulation.Logging;

namespace Hexbond.Simulation.Battle.Behaviour.Graphs;

/// <summary>
/// Runs a graph for a unit, and holds its copy of the graph and the variables. It is used again for other units, and
/// then knows nothing of the run before.
/// </summary>
public sealed class GraphOwner
{
    private Action<bool>? _endAction;

    internal GraphOwner(GraphTicker ticker, GraphAsset asset)
    {
        Ticker = ticker;
        Asset = asset;
        Graph = asset.CreateGraph(this, parentGraph: null);
    }

    /// <summary>Hears the events that are sent to this run or to all of them.</summary>
    public event Action<string>? CustomEvent;

    /// <summary>The run is over, and whoever asked for it knows.</summary>
    internal event Action<GraphOwner>? BehaviourEnded;

    public GraphTicker Ticker { get; }

    /// <summary>The graph that it was made for.</summary>
    public GraphAsset Asset { get; }

    public Blackboard Blackboard { get; } = new();

    public Graph Graph { get; private set; }

    /// <summary>The number of the run.</summary>
    public int Id { get; private set; }

    /// <summary>The row that names the graph.</summary>
    public int TacticId { get; private set; }

    /// <summary>The logic step in which the run began.</summary>
    public int Tick { get; private set; }

    /// <summary>The unit that the graph acts for.</summary>
    public BaseEntity? OwnerEntity => Blackboard.Owner.Value;

    /// <summary>The unit that made the graph run, for example by its buff.</summary>
    public BaseEntity? CreatorEntity => Blackboard.Creator.Value;

    /// <summary>The guards of the running graph, which keep each other out.</summary>
    internal List<Guard> Guards { get; } = [];

    /// <summary>Whether the graph runs for somebody. If not, the log says who is missing.</summary>
    [MemberNotNullWhen(true, nameof(OwnerEntity), nameof(CreatorEntity))]
    public bool HasEntities()
    {
        if (CreatorEntity is null)
            SimulationLog.Listener?.Info("IEntity creator is null..");
        else if (OwnerEntity is null)
            SimulationLog.Listener?.Info("IEntity owner is null..");
        return CreatorEntity is not null && OwnerEntity is not null;
    }

    /// <summary>Goes on with another graph. The run lasts until that one ends.</summary>
    public void SwitchBehaviour(GraphAsset asset)
    {
        var former = Graph;
        Graph = asset.CreateGraph(this, parentGraph: null);
        former.Stop(success: true);
        Graph.StartGraph();
    }

    public void SendEvent(string eventName)
    {
        if (Graph.IsRunning)
            CustomEvent?.Invoke(eventName);
    }

    /// <summary>Begins a new run with the variables as the graph's file has them.</summary>
    internal void Prepare(
        int id, int tacticId, BaseEntity? ownerEntity, BaseEntity? creatorEntity, Action<bool>? endAction)
    {
        Id = id;
        TacticId = tacticId;
        Tick = Ticker.World.Tick;
        Blackboard.RefreshVariables();
        Blackboard.Id.Value = id;
        Blackboard.Owner.Value = ownerEntity;
        Blackboard.Creator.Value = creatorEntity;
        _endAction = endAction;
    }

    internal void OnBehaviourEnd(Graph graph, bool success)
    {
        if (graph != Graph)
            return;
        _endAction?.Invoke(success);
        BehaviourEnded?.Invoke(this);
    }
}
