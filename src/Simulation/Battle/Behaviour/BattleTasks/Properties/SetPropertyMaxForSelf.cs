namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Properties;

/// <summary>Raises the maximum of one of the owner's values, and fills the value up to it.</summary>
public sealed class SetPropertyMaxForSelf : PropertyAction
{
    protected override void OnBegin()
    {
        var key = PropertyKey.Value;
        OwnerEntity.SetPropertyMax(key, OwnerEntity.GetPropertyMax(key) + Value);
        OwnerEntity.ResetProperty(key, toMax: true);
        EndAction();
    }
}
