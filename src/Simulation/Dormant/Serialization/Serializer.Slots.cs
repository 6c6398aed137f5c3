namespace Hexbond.Simulation.Dormant.Serialization;

/// <content>The slot table of extended records.</content>
public sealed partial class Serializer
{
    private int[]? _offsets;

    /// <summary>The one table that all records of this writer use, with its first slots set to 0.</summary>
    public int[] GetOffsetTable(int len)
    {
        _offsets ??= new int[len];
        if (_offsets.Length < len)
            _offsets = new int[DoubleUntil(_offsets.Length, len)];
        Array.Clear(_offsets, 0, len);
        return _offsets;
    }
}
