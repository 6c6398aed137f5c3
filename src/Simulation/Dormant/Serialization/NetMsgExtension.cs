namespace Hexbond.Simulation.Dormant.Serialization;

/// <summary>Reads whole messages.</summary>
public static class NetMsgExtension
{
    /// <summary>Reads a record that has no null flag before it.</summary>
    public static T Parse<T>(this Deserializer reader) where T : BaseFormater, new()
    {
        var record = new T();
        record.Deserialize(reader);
        return record;
    }
}
