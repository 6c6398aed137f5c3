using Hexbond.Simulation.Battle.Units.Bullets;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Lockstep;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Dormant.Bodies;

/// <summary>What rigid bodies ask of their entities and worlds.</summary>
public static class BodySettings
{
    extension(BaseWorld world)
    {
        /// <summary>
        /// The rigid bodies that woke before the world had its physics engine, in the order of their waking.
        /// </summary>
        internal List<RigidbodyComponent> WaitAddedRigidBodies => world.GetSingleton<List<RigidbodyComponent>>();
    }

    /// <summary>
    /// The rigid body that the entity wants if it carries one; null for one that neither turns nor sleeps.
    /// </summary>
    public static RigidbodyCreateData? GetRigidbodyCreateData(this BaseEntity entity) => entity switch
    {
        HeroEntity => RigidbodyCreateData.Steered(CollsionLayer.Layer1),
        BulletEntity => RigidbodyCreateData.Steered(CollsionLayer.Layer4),
        IRigidbodyEntity own => own.GetRigidbodyCreateData(),
        _ => null,
    };
}

/// <summary>An entity that chooses its own rigid body.</summary>
public interface IRigidbodyEntity
{
    RigidbodyCreateData? GetRigidbodyCreateData();
}
