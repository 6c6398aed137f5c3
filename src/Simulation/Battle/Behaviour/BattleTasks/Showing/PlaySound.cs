using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Showing;

/// <summary>Begins a sound of the owner, which later tasks can change or end.</summary>
public sealed class PlaySound : BaseActionTask
{
    public BoundParameter<string> SoundEventPath { get; } = new("");

    public BoundParameter<int> SoundInstance { get; } = new();

    protected override void OnBegin()
    {
        SoundInstance.Value = World.Listener.PlaySound(OwnerEntity, SoundEventPath.Value);
        EndAction();
    }
}
