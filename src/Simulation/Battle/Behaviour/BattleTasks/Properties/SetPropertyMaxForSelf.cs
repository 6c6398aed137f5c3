namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Properties;

/// <summary>Raises the maximum of one of the owner's values, and fills the value up to it.</summary>
public sealed class SetPropertyMaxForSelf : PropertyAction
{
    /// <summary>With any other than this one the task does nothing.</summary>
    public PropertySetType SetType { get; set; } = PropertySetType.SetMax;

    protected override void OnBegin()
    {
        if (SetType == PropertySetType.SetMax)
        {
            var key = PropertyKey.Value;
            OwnerEntity.SetPropertyMax(key, OwnerEntity.GetPropertyMax(key) + Value);
            OwnerEntity.ResetProperty(key, toMax: true);
        }

        EndAction();
    }
}
