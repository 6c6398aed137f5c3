namespace Hexbond.Simulation.Dormant.Serialization;

/// <summary>
/// A record that travels as bytes: its values one after the other, without names or tags. It reads them in the order
/// in which it writes them.
/// </summary>
[SelfImplement]
public class BaseFormater : ISerializable, ISerializablePacket
{
    public virtual void Serialize(Serializer writer)
    {
    }

    public virtual void Deserialize(Deserializer reader)
    {
    }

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

    public override string ToString() => "";

    void ISerializablePacket.FromBytes(byte[] bytes) => FromBytes(bytes);
}

/// <summary>Can be one value among others in a buffer.</summary>
public interface ISerializable
{
    void Serialize(Serializer writer);

    void Deserialize(Deserializer reader);
}

/// <summary>Can be a whole packet.</summary>
public interface ISerializablePacket
{
    byte[] ToBytes();

    void FromBytes(byte[] bytes);
}
