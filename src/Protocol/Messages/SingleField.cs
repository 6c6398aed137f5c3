using System.Reflection;
using Google.Protobuf;

namespace Hexbond.Protocol.Messages;

/// <summary>A number, text or nested message. It costs no bytes while it holds its default.</summary>
internal sealed class SingleField<TMessage, TValue>(PropertyInfo property, int number, FieldCodec<TValue> codec)
    : MessageField<TMessage>
{
    private static readonly TValue Default = typeof(TValue) == typeof(string) ? (TValue)(object)"" : default!;

    private readonly Func<TMessage, TValue> _get = property.GetMethod!.CreateDelegate<Func<TMessage, TValue>>();
    private readonly Action<TMessage, TValue> _set = property.SetMethod!.CreateDelegate<Action<TMessage, TValue>>();

    public override IEnumerable<uint> Tags => [FieldCodecs.Tag(number, typeof(TValue))];

    public override int Size(TMessage message) =>
        _get(message) is var value && IsDefault(value) ? 0 : codec.CalculateSizeWithTag(value);

    public override void Write(TMessage message, ref WriteContext output)
    {
        if (_get(message) is var value && !IsDefault(value))
            codec.WriteTagAndValue(ref output, value);
    }

    public override void Reset(TMessage message)
    {
        if (_get(message) is IMessage nested)
            MessagePool.Instance.Recycle(nested);
        _set(message, Default);
    }

    public override void Read(TMessage message, ref ParseContext input)
    {
        Reset(message); // a later occurrence replaces an earlier one
        _set(message, codec.Read(ref input));
    }

    // By value, since the codec itself tells -0 from 0.
    private static bool IsDefault(TValue value) => EqualityComparer<TValue>.Default.Equals(value, Default);
}
