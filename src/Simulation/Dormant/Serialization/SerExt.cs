namespace Hexbond.Simulation.Dormant.Serialization;

/// <summary>
/// Writes and reads extended records: null flag, type id, slot width, data length, table length, the members in the
/// plain format, and a table with each member's position, or 0 for one that is left out. Positions count from the
/// start of the buffer, so a record can't be moved within it. A writer has one slot table, so records don't nest.
/// </summary>
public static class SerExt
{
    // The slot width and the two lengths, which are known only when the members are written.
    private const int LayoutSize = sizeof(byte) + 2 * sizeof(int);

    public static void WriteExt<T>(this Serializer writer, T? value) where T : ICompatibleExt
    {
        writer.Write(value is null);
        value?.SerializeExt(writer);
    }

    /// <summary>Null for a null record, and for one of an unknown type, which is skipped.</summary>
    public static T? ReadExt<T>(this Deserializer reader, T? _) where T : ICompatibleExt
    {
        if (reader.ReadBoolean())
            return default;
        var id = reader.ReadUInt16();
        var slotSize = reader.ReadByte();
        var dataLength = reader.ReadInt32();
        var tableLength = reader.ReadInt32();

        // Skipping first refuses lengths that are negative or reach beyond the source.
        var dataOffset = reader.Position;
        reader.SkipLen(dataLength);
        reader.SkipLen(tableLength);
        var end = reader.Position;
        if (!SerializationExtHelper.HasType(id))
            return default;
        if (slotSize is not (1 or 2 or 4))
            throw new InvalidDataException($"A record of type {id} has slots of {slotSize} bytes.");

        var record = SerializationExtHelper.CreateType<T>(id);
        reader.SetPosition(dataOffset);
        record?.DeserializeExt(reader, dataOffset, dataOffset + dataLength, tableLength, slotSize);
        reader.SetPosition(end);
        return record;
    }

    /// <summary>Writes the head of a record, and leaves the writer at the start of its data block.</summary>
    public static void BeforeWriteData(Serializer writer, ushort id)
    {
        writer.Write(id);
        writer.Put(stackalloc byte[LayoutSize]);
    }

    /// <summary>
    /// Whether a member must be written now; if so, its slot is filled. Zero and null are left out, unless the
    /// constructor gives the member another value, which a reader would keep.
    /// </summary>
    /// <param name="initial">The value that the record's constructor gives the member.</param>
    public static bool BeginMember<T>(this Serializer writer, int[] offsetTbl, int idx, T value, T? initial = default)
    {
        var comparer = EqualityComparer<T>.Default;
        if (comparer.Equals(value, default) && comparer.Equals(initial, default))
            return false;
        offsetTbl[idx] = writer.Position;
        return true;
    }

    /// <summary>Appends the slot table and completes the head of the record.</summary>
    /// <param name="tableLen">The number of slots that the type has.</param>
    /// <param name="initPos">The position of the data block.</param>
    public static void AfterWriteData(Serializer writer, int tableLen, int[] offsetTbl, int initPos)
    {
        var dataEnd = writer.Position;
        var slots = offsetTbl.AsSpan(0, tableLen).TrimEnd(0);
        var slotSize = SlotSize(slots);
        foreach (var slot in slots)
        {
            if (slotSize == sizeof(byte))
                writer.Write((byte)slot);
            else if (slotSize == sizeof(ushort))
                writer.Write((ushort)slot);
            else
                writer.Write(slot);
        }

        var end = writer.Position;
        writer.SetPosition(initPos - LayoutSize);
        writer.Write(slotSize);
        writer.Write(dataEnd - initPos);
        writer.Write(end - dataEnd);
        writer.SetPosition(end);
    }

    private static byte SlotSize(ReadOnlySpan<int> slots)
    {
        if (!slots.ContainsAnyExceptInRange(0, byte.MaxValue))
            return sizeof(byte);
        return slots.ContainsAnyExceptInRange(0, ushort.MaxValue) ? (byte)sizeof(int) : (byte)sizeof(ushort);
    }
}
