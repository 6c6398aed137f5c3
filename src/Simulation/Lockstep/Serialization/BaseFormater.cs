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

    /// <inheritdoc cref="Deserializer.SetSource(byte[], int, int?)"/>
    public void FromBytes(byte[] source, int offset = 0, int? maxSize = null) =>
        Deserialize(new Deserializer(source, offset, maxSize));

    /// <inheritdoc cref="Deserializer.SetSource(byte[], int, int?)"/>
    public static T FromBytes<T>(byte[] source, int offset = 0, int? maxSize = null) where T : BaseFormater, new() =>
        new Deserializer(source, offset, maxSize).Parse<T>();
}
