using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.PointerInput;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Game.Dormant.Behaviour.Tasks;

/// <summary>Says yes once when the player has done something to its object.</summary>
public sealed class InterceptEvent : ConditionTask
{
    private EventRouter? _router;

    public UIEventType EventType { get; set; }

    public override bool WaitsForFrame => true;

    protected override string? OnInit() =>
        AgentObject is SceneObject { IsDestroyed: false } ? null : "The agent is no scene object.";

    protected override void OnEnable()
    {
        _router = Router as EventRouter;
        _router?.Subscribe(EventType, Hear);
    }

    protected override void OnDisable() => _router?.Unsubscribe(EventType, Hear);

    protected override bool OnCheck() => false;

    private void Hear(PointerEvent e) => YieldReturn(true);
}
