using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Properties;

/// <summary>Changes a value of a unit, or its maximum.</summary>
public class SetProperty : PropertyAction
{
    public BoundParameter<int> TargetId { get; } = new();

    public PropertySetType SetType { get; set; } = PropertySetType.Add;

    protected override void OnBegin()
    {
        if (FindEntity(TargetId.Value) is { } target)
            Change(target, PropertyKey.Value);
        EndAction();
    }

    private void Change(BaseEntity target, string key)
    {
        switch (SetType)
        {
            case PropertySetType.Add:
                target.ChangeProperty(key, Value);
                break;
            case PropertySetType.Set:
                target.SetProperty(key, Value);
                break;
            case PropertySetType.SetMax:
                target.SetPropertyMax(key, Value);
                break;
        }
    }
}

/// <summary>Another name of <see cref="SetProperty"/>: it too sets the maximum only when told to.</summary>
public sealed class SetPropertyMax : SetProperty;

public enum PropertySetType
{
    Add = 0,
    Set = 1,

    /// <summary>Sets the maximum.</summary>
    SetMax = 2,
}
