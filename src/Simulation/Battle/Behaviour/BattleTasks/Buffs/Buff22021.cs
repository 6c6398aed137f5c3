using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Units.Bullets;
using Hexbond.Simulation.Battle.Units.Properties;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Buffs;

/// <summary>Waits for the owner's shield to break, and lets it burst.</summary>
public sealed class Buff22021 : BaseActionTask
{
    private const int Burst = 210021;
    private const string SoundPart = "Parameter 1";
    private const int SoundOfBurst = 2;

    private bool _isBoom;

    /// <summary>The effect of the shield.</summary>
    public BoundParameter<int> ReturnEffectID { get; } = new();

    /// <summary>The sound of the shield.</summary>
    public BoundParameter<int> SoundInstance { get; } = new();

    protected override void OnBegin() => _isBoom = false;

    protected override void OnUpdate()
    {
        if (OwnerEntity.GetProperty(HeroProperty.Shield) > 0)
            return;
        World.Listener.RemoveEffect(ReturnEffectID.Value);
        World.Listener.ChangeSound(SoundInstance.Value, SoundPart, SoundOfBurst);
        OwnerEntity.CreateBullet(Burst);
        _isBoom = true;
        EndAction();
    }

    protected override void OnEnd()
    {
        if (!_isBoom)
            World.Listener.StopSound(SoundInstance.Value);
    }
}
