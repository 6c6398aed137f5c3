using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Game.Dormant.Behaviour.Tasks;

/// <summary>Gives its agent's variables their stored values. It fails when none are stored under the key.</summary>
public sealed class LoadBlackboard : StageAction
{
    public BoundParameter<string> SaveKey { get; } = new("");

    protected override void OnExecute()
    {
        var text = Host.Preferences.GetText(SavedBlackboard.KeyOf(SaveKey.Value));
        EndAction(Agent is { } agent && SavedBlackboard.TryRead(text, agent.Blackboard));
    }
}
