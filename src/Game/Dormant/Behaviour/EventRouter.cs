using Hexbond.Engine.Dormant.Physics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.PointerInput;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Game.Dormant.Behaviour;

/// <summary>
/// Hands on what happens to its object: the events of the UI, the touches of all its colliders, and the events that its
/// graphs are sent.
/// </summary>
public sealed class EventRouter : Component, IEventRouter
{
    private readonly HashSet<Collider> _colliders = [];

    public event Action<GraphEvent>? OnCustomEvent;

    public event Action<Collider>? OnCollisionEnter;

    public event Action<Collider>? OnCollisionExit;

    public event Action<Collider>? OnTriggerEnter;

    public event Action<Collider>? OnTriggerExit;

    public void InvokeCustomEvent(GraphEvent graphEvent) =>
        OnCustomEvent?.Invoke(graphEvent with { Receiver = this });

    /// <summary>A number that is no kind of event subscribes to nothing.</summary>
    public void Subscribe(UIEventType type, Action<PointerEvent> call)
    {
        if (KindOf(type) is { } kind)
            PointerEvents.Of(Owner).Add(kind, call);
    }

    public void Unsubscribe(UIEventType type, Action<PointerEvent> call)
    {
        if (KindOf(type) is { } kind)
            Owner.Get<PointerEvents>()?.Remove(kind, call);
    }

    protected override void OnEnable() => Host.Physics.FixedUpdate += ListenToNewColliders;

    protected override void OnDisable() => Host.Physics.FixedUpdate -= ListenToNewColliders;

    private void ListenToNewColliders()
    {
        foreach (var component in Owner.Components)
        {
            if (component is not Collider collider || !_colliders.Add(collider))
                continue;

            collider.CollisionEnter += other => OnCollisionEnter?.Invoke(other);
            collider.CollisionExit += other => OnCollisionExit?.Invoke(other);
            collider.TriggerEnter += other => OnTriggerEnter?.Invoke(other);
            collider.TriggerExit += other => OnTriggerExit?.Invoke(other);
        }
    }

    private static PointerEventKind? KindOf(UIEventType type) => type switch
    {
        UIEventType.PointerEnter => PointerEventKind.Enter,
        UIEventType.PointerExit => PointerEventKind.Exit,
        UIEventType.PointerDown => PointerEventKind.Down,
        UIEventType.PointerUp => PointerEventKind.Up,
        UIEventType.PointerClick => PointerEventKind.Click,
        UIEventType.Drag => PointerEventKind.Drag,
        UIEventType.Drop => PointerEventKind.Drop,
        UIEventType.Scroll => PointerEventKind.Wheel,
        UIEventType.UpdateSelected => PointerEventKind.UpdateSelected,
        UIEventType.Select => PointerEventKind.Select,
        UIEventType.Deselect => PointerEventKind.Deselect,
        UIEventType.Move => PointerEventKind.Move,
        UIEventType.Submit => PointerEventKind.Submit,
        _ => null,
    };
}

/// <summary>The events of the UI as a graph's file names them.</summary>
public enum UIEventType
{
    PointerEnter = 0,
    PointerExit = 1,
    PointerDown = 2,
    PointerUp = 3,
    PointerClick = 4,
    Drag = 5,
    Drop = 6,
    Scroll = 7,
    UpdateSelected = 8,
    Select = 9,
    Deselect = 10,
    Move = 11,
    Submit = 15,
}
