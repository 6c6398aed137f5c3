using Google.Protobuf;
using static Google.Protobuf.WireFormat;

namespace Hexbond.Game.Dormant.Sheets.Format;

/// <summary>Walks the fields of one protobuf record. Each field must be read or skipped before the next.</summary>
internal sealed class RecordReader(CodedInputStream input)
{
    private uint _key;

    /// <summary>The number of the field that the reader stands at.</summary>
    public int Field => GetTagFieldNumber(_key);

    public bool MoveNext() => (_key = input.ReadTag()) != 0;

    public void Skip()
    {
        // The stream would pass over a wire type that doesn't exist, and take the field's value for the next key.
        if (!Enum.IsDefined(GetTagWireType(_key)))
            throw WrongWireType();
        input.SkipLastField();
    }

    public T Read<T>(Codec<T> codec)
    {
        Expect(codec.WireType);
        return codec.Read(input);
    }

    /// <summary>A reader for the record that this field holds.</summary>
    public RecordReader ReadNested() => new(ReadBody());

    /// <summary>Appends the field's element, or all of its packed numbers.</summary>
    /// <returns>The list, which is made for the first element if it was null.</returns>
    public List<T>? ReadList<T>(List<T>? list, Codec<T> codec)
    {
        if (codec.WireType == GetTagWireType(_key))
        {
            (list ??= []).Add(codec.Read(input));
            return list;
        }

        for (var packed = ReadBody(); !packed.IsAtEnd;)
            (list ??= []).Add(codec.Read(packed));
        return list;
    }

    private CodedInputStream ReadBody()
    {
        Expect(WireType.LengthDelimited);
        return input.ReadBytes().CreateCodedInput();
    }

    private void Expect(WireType wireType)
    {
        if (GetTagWireType(_key) != wireType)
            throw WrongWireType();
    }

    private InvalidDataException WrongWireType() =>
        new($"Field {Field} has the wrong wire type, {GetTagWireType(_key)}.");
}
