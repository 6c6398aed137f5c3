using System.Text;
using Hexbond.Simulation.Battle.Board;
using Hexbond.Simulation.Battle.Units;

namespace Hexbond.Simulation.Lockstep.Entities;

public abstract partial class BaseEntity
{
    public virtual int GetGeneralEntityId() => EntityId;

    public virtual string GetName() => "";

    public virtual string GetModelPath() => "";

    public virtual int GetTeamId() => 0;

    /// <summary>The shape in which the entity touches others, or null if it touches none.</summary>
    public virtual ColliderParamStruct? GetShapeEnum() => null;

    public virtual HexTile? GetHeroTilePos() => null;

    public virtual void SetHeroTilePos(HexTile? tile)
    {
    }

    public virtual int GetHash(ref int idx) => transform.GetHash(ref idx);

    public virtual void DumpStr(StringBuilder sb, string prefix)
    {
        transform.DumpStr(sb, $"{prefix} - ");
        foreach (var component in _components)
        {
            if (component is not IDumpStr dump)
                continue;
            sb.AppendLine($"{prefix} - {component.GetType()}");
            dump.DumpStr(sb, $"{prefix}     - ");
        }
    }
}
