namespace Hexbond.Simulation.Dormant.Units;

/// <summary>Starts the entity's state machine as soon as the entity wakes.</summary>
public class MonsterAIComponent : EntityAIComponent
{
    public override void OnAwake()
    {
        base.OnAwake();
        TreeId = Tactics.ExecuteFsm(Entity, Entity, TacticId, OnEntityTacticTreeExecuteEnd);
    }

    public void ChangeVariableValue<T>(string key, T value) => Tactics.ChangeTreeVariableValue(TreeId, key, value);
}
