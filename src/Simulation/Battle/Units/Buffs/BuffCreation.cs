using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Buffs;

public static class BuffCreation
{
    /// <summary>Asks for a buff, which begins in the next logic step, and returns its id.</summary>
    public static int CreateBuffEntity(this EntitySystem entities, int entityId, BuffTempData data) =>
        entities.CreateEntity<BaseBuffEntity>(entityId, runtime: false, data);
}
