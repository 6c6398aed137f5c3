namespace Hexbond.Simulation.Dormant.Serialization;

/// <content>The slot table of extended records. A slot is an unsigned position in the whole source.</content>
public sealed partial class Deserializer
{
    /// <summary>Moves to a member's value. False if it was left out, or the table ends before its slot.</summary>
    public bool SeekMember(int vTblOffset, int vTableLen, int slotSize, int idx) =>
        (idx + 1) * slotSize <= vTableLen && SetSlotOffset(vTblOffset, slotSize, idx);

    /// <summary>Moves to the position that a slot holds, and says whether that is other than 0.</summary>
    public bool SetSlotOffset(int vTblOffset, int slotSize, int idx)
    {
        var slot = ReadSlot(vTblOffset + (long)slotSize * idx, slotSize is 2 or 4 ? slotSize : 1);
        if (slot != 0 && (slot < UserDataOffset || slot >= RawDataSize))
            throw new InvalidDataException($"Slot {idx} points to {slot}, which is outside the source.");
        Position = (int)slot;
        return slot != 0;
    }

    public ushort ReadSlotInt16(uint offset, int idx) => (ushort)ReadSlot(offset + 2L * idx, sizeof(ushort));

    public uint ReadSlotInt32(uint offset, int idx) => ReadSlot(offset + 4L * idx, sizeof(uint));

    private uint ReadSlot(long position, int size)
    {
        if (position < UserDataOffset || position + size > RawDataSize)
            throw new InvalidDataException($"The slot at {position} is outside the source.");
        return (uint)FastBitConverter.ReadLittleEndian(RawData, (int)position, size);
    }
}
