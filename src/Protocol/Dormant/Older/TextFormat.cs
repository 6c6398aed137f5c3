using System.Globalization;
using System.Text;
using Google.Protobuf;

namespace Hexbond.Protocol.Dormant.Older;

/// <summary>Writes protobuf's text format, as its compiler prints it: a field a line, nested ones indented.</summary>
internal sealed class TextFormat(TextWriter writer, int depth) : ICodedOutputStream
{
    /// <summary>Unknown bytes are shown as fields if they read as such, down to this depth.</summary>
    private const int DeepestGuess = 10;

    public static void Print(IMessage message, TextWriter writer) => message.WriteTo(new TextFormat(writer, 0));

    public void WriteInt32(int number, string name, int value) => Line(name, value);

    public void WriteInt64(int number, string name, long value) => Line(name, value);

    public void WriteUInt32(int number, string name, uint value) => Line(name, value);

    public void WriteUInt64(int number, string name, ulong value) => Line(name, value);

    public void WriteBool(int number, string name, bool value) => Line(name, value ? "true" : "false");

    public void WriteFloat(int number, string name, float value) => Line(name, Digits(value));

    public void WriteString(int number, string name, string value) => Line(name, Quote(Encoding.UTF8.GetBytes(value)));

    public void WriteEnum(int number, string name, int valueNumber, Enum value) => Line(name, value);

    public void WriteMessage(int number, string name, IMessage value) => Block(name, value.WriteTo);

    public void WriteUnknownField(UnknownField field)
    {
        var name = $"{field.Number}";
        switch (field.Value)
        {
            case ulong varint when field.WireType == WireFormat.WireType.Varint: Line(name, varint); break;
            case ulong fixed64: Line(name, $"0x{fixed64:x16}"); break;
            case uint fixed32: Line(name, $"0x{fixed32:x8}"); break;
            case UnknownFieldSet group: Block(name, group.WriteTo); break;
            case ByteString bytes when depth < DeepestGuess && AsFields(bytes) is { Count: > 0 } nested:
                Block(name, nested.WriteTo);
                break;
            case ByteString bytes: Line(name, Quote(bytes)); break;
        }
    }

    private static UnknownFieldSet? AsFields(ByteString bytes)
    {
        try
        {
            var (input, fields) = (new WireInput(bytes.CreateCodedInput()), UnknownFieldSet.CreateBuilder());
            while (input.ReadTag(out var tag, out _))
                fields.MergeFieldFrom(tag, input);
            return fields.Build();
        }
        catch (InvalidProtocolBufferException)
        {
            return null;
        }
    }

    /// <summary>Six digits where they say the value exactly, else nine.</summary>
    private static string Digits(float value)
    {
        if (!float.IsFinite(value))
            return float.IsNaN(value) ? "nan" : value > 0 ? "inf" : "-inf";
        var six = value.ToString("g6", CultureInfo.InvariantCulture);
        return float.Parse(six, CultureInfo.InvariantCulture) == value
            ? six
            : value.ToString("g9", CultureInfo.InvariantCulture);
    }

    private static string Quote(IEnumerable<byte> bytes) => '"' + string.Concat(bytes.Select(code => (char)code switch
    {
        '\n' => @"\n",
        '\r' => @"\r",
        '\t' => @"\t",
        '"' or '\'' or '\\' => $@"\{(char)code}",
        >= ' ' and <= '~' => $"{(char)code}",
        _ => '\\' + Convert.ToString(code, 8).PadLeft(3, '0'),
    })) + '"';

    private void Line(string name, object value) =>
        Write(string.Create(CultureInfo.InvariantCulture, $"{name}: {value}"));

    private void Block(string name, Action<ICodedOutputStream> writeFields)
    {
        Write($"{name} {{");
        writeFields(new TextFormat(writer, depth + 1));
        Write("}");
    }

    private void Write(string line) => writer.Write($"{new string(' ', 2 * depth)}{line}\n");
}
