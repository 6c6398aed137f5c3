using Hexbond.Simulation.Battle.Behaviour;
using Hexbond.Simulation.Data.Rows;
using Hexbond.Simulation.Lockstep;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Buffs;

/// <summary>
/// A buff that works on a unit. What it does and how long is up to its tree; a buff without one lasts as long as its
/// holder lives.
/// </summary>
public sealed class BaseBuffEntity : BaseEntity
{
    // Made once, since a buff that comes and goes must not allocate.
    private readonly Action<bool> _treeEnded;

    private BuffTempData _buffData = null!;
    private int _treeExecuteId;

    public BaseBuffEntity() => _treeEnded = _ => Recycle();

    /// <summary>The unit that gave the buff. It may be dead.</summary>
    public BaseEntity BuffCreator => _buffData.Start;

    public BaseEntity BuffHolder => _buffData.Target;

    public DRBuff BuffConfig => _buffData.BuffConfig;

    /// <summary>Which of the buff's values applies, counted from 0.</summary>
    public int BuffLevel => _buffData.Level;

    /// <summary>How many times the holder has got the buff, up to the table's maximum.</summary>
    public int Layer { get; private set; }

    private TacticSystem Tactics => World.GetSystem<TacticSystem>()!;

    public override EntityType GetEntityType() => EntityType.BUFF;

    public override Type[] GetEntityComps() => [];

    public override void OnInit(EntityCreateData data)
    {
        base.OnInit(data);
        _buffData = (BuffTempData)data.Data!;
        ChangeBuffLayer(_buffData.Layer);
        BuffHolder.GetComponent<EntityBuffComponent>()!.AddBuff(this);
    }

    public override void OnStart()
    {
        base.OnStart();

        // The holder can have died since it was given the buff.
        if (BuffHolder.IsSurvival && BuffConfig.BehaviorTreeId != 0)
            _treeExecuteId = Tactics.ExecuteTree(BuffCreator, BuffHolder, BuffConfig.BehaviorTreeId, _treeEnded);
        if (!BuffHolder.IsSurvival)
            End();
    }

    /// <summary>Adds layers, or takes some away if it is negative.</summary>
    public void ChangeBuffLayer(int layerChangeValue)
    {
        Layer = int.Clamp(Layer + layerChangeValue, 0, BuffConfig.MaxLayer);
        World.Listener.BuffChanged(this);
    }

    /// <summary>Ends the buff and its tree.</summary>
    public void End()
    {
        Tactics.StopTree(_treeExecuteId, success: true);
        Recycle();
    }

    public override void Clear()
    {
        World.Listener.BuffRemoved(this);
        base.Clear();
        TypedPool.Release(_buffData);
        _buffData = null!;
        _treeExecuteId = 0;
        Layer = 0;
    }

    private void Recycle()
    {
        BuffHolder.GetComponent<EntityBuffComponent>()?.RemoveBuff(this);
        DoEntityDead();
    }
}
