using Hexbond.Simulation.Lockstep.Entities;
using Hexbond.Simulation.Math;

namespace Hexbond.Simulation.Battle.Units.Skills;

public static class BulletCreation
{
    /// <summary>
    /// Fires a bullet in the name of this entity and returns its id. It flies from the next logic step on.
    /// </summary>
    public static int CreateBullet(
        this BaseEntity owner, int bulletID, Vector2d offset, F64 rotation, bool isFixedBornPos, Vector2d fixedBornPos, F64 high = default) =>
        owner.World.EntitySystem!.CreateBulletEntity(
            bulletID, owner, offset, rotation, high, isFixedBornPos, new(Hundredths(fixedBornPos.x), Hundredths(fixedBornPos.y)));

    private static F64 Hundredths(F64 value) => F64.Ratio100((value * 100).AsInt());
}
