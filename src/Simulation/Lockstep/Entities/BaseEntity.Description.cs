using System.Text;
using Hexbond.Simulation.Battle.Board;
using Hexbond.Simulation.Battle.Units;
using Hexbond.Simulation.Dormant.Bodies;

namespace Hexbond.Simulation.Lockstep.Entities;

public abstract partial class BaseEntity
{
    public virtual int GetGeneralEntityId() => EntityId;

    public virtual string GetName() => "";

    public virtual string GetModelPath() => "";

    public virtual int GetTeamId() => 0;

    /// <summary>The shape in which the entity touches others, or null if it touches none.</summary>
    public virtual ColliderParamStruct? GetShapeEnum() => null;

    /// <summary>
    /// The rigid body that the entity wants if it carries one; null for one that neither turns nor sleeps.
    /// </summary>
    public virtual RigidbodyCreateData? GetRigidbodyCreateData() => null;

    public virtual HexTile? GetHeroTilePos() => null;

    public virtual void SetHeroTilePos(HexTile? tile)
    {
    }

    /// <summary>Gives the entity to another, if it is of a kind that changes hands.</summary>
    public virtual void ChangeParent(BaseEntity baseEntity)
    {
    }

    /// <summary>
    /// Tells the entity whom its target component aims at. Heroes turn by their own rules.
    /// </summary>
    public virtual void ChangeTarget(BaseEntity? target)
    {
    }

    /// <summary>An entity that is in no battle has no transform, and counts -1.</summary>
    public virtual int GetHash(ref int idx) => transform?.GetHash(ref idx) ?? -1;

    public virtual void DumpStr(StringBuilder sb, string prefix)
    {
        transform?.DumpStr(sb, $"{prefix} - ");
        foreach (var component in _components)
        {
            if (component is not IDumpStr dump)
                continue;
            sb.AppendLine($"{prefix} - {component.GetType()}");
            dump.DumpStr(sb, $"{prefix}     - ");
        }
    }
}
