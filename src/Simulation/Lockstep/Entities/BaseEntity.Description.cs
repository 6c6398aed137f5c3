using System.Text;

namespace Hexbond.Simulation.Lockstep.Entities;

public abstract partial class BaseEntity
{
    public virtual int GetGeneralEntityId() => EntityId;

    public virtual string GetName() => "";

    public virtual string GetModelPath() => "";

    public virtual int GetTeamId() => 0;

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
