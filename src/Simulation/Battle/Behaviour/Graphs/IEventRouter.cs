namespace Hexbond.Simulation.Battle.Behaviour.Graphs;

/// <summary>Brings the events that a scene object, or a run in a battle, is sent to all who listen.</summary>
public interface IEventRouter
{
    event Action<GraphEvent>? OnCustomEvent;

    void InvokeCustomEvent(GraphEvent graphEvent);
}
