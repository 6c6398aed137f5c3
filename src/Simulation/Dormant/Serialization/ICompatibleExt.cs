namespace Hexbond.Simulation.Dormant.Serialization;

/// <summary>Marks a type whose stored form stays readable when it gains or loses members.</summary>
public interface ICompatible;

/// <summary>A record in the extended format, which <see cref="SerExt"/> describes.</summary>
public interface ICompatibleExt : ICompatible
{
    /// <summary>
    /// Writes the members in slot order, between <see cref="SerExt.BeforeWriteData"/> and
    /// <see cref="SerExt.AfterWriteData"/>.
    /// </summary>
    void SerializeExt(Serializer writer);

    /// <summary>Reads the members that <see cref="Deserializer.SeekMember"/> finds.</summary>
    /// <param name="dataOffset">The position of the data block.</param>
    /// <param name="vTblOffset">The position of the slot table.</param>
    /// <param name="vTableLen">The length of the slot table in bytes.</param>
    /// <param name="slotSize">The bytes of one slot: 1, 2 or 4.</param>
    void DeserializeExt(Deserializer reader, int dataOffset, int vTblOffset, int vTableLen, byte slotSize);
}
