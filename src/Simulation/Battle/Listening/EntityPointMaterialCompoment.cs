using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Listening;

/// <summary>Changes the look of parts of the entity's model.</summary>
public sealed class EntityPointMaterialCompoment : BaseComponent
{
    /// <summary>The material 0 is the part's own.</summary>
    public void SetEntityMaterial(int material, string pointName) =>
        World.Listener.SetMaterial(Entity, pointName, material);
}
