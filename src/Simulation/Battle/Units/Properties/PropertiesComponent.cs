using Hexbond.Simulation.Data.Bags;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Properties;

/// <summary>A hero's free-form named values. No rule of the battle reads them.</summary>
public sealed class PropertiesComponent : BaseComponent
{
    /// <summary>Null while the component lies in the pool.</summary>
    public PropertiesDynamic? propertiesDynamic { get; private set; }

    public override void OnInit(BaseEntity entity)
    {
        base.OnInit(entity);
        propertiesDynamic = new PropertiesDynamic();
    }

    public override void Clear() => propertiesDynamic = null;
}
