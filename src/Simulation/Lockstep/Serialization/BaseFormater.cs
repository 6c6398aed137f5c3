namespace Hexbond.Simulation.Lockstep.Serialization;

/// <summary>
/// A record that travels as bytes: its values one after the other, without names or tags. It reads them in the order
/// in which it writes them.
/// </summary>
public abstract class BaseFormater
{
    public abstract void Serialize(Serializer writer);

    public abstract void Deserialize(Deserializer reader);

    public byte[] ToBytes()
    {
        var writer = new Serializer();
        Serialize(writer);
        return writer.CopyData();
    }

    public void FromBytes(byte[] data) => Deserialize(new Deserializer(data));

    public static T FromBytes<T>(byte[] data)
        where T : BaseFormater, new()
    {
        var record = new T();
        record.FromBytes(data);
        return record;
    }
}
