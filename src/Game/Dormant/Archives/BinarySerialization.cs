using System.Text;
using System.Text.Json;
using Hexbond.Engine.Logging;
using Hexbond.Game.Diagnostics.Records;

namespace Hexbond.Game.Dormant.Archives;

/// <summary>
/// Stores one object in a file. A string is a <see cref="StringRecord"/>. Anything else is a signature, the type's
/// name, a zero byte, and the public members as JSON, all valid UTF-8. The stored name is only compared with that of
/// the type which the reader asks for, so a file never chooses what is created.
/// </summary>
public sealed class BinarySerialization(Log log)
{
    private static readonly JsonSerializerOptions Members = new() { IncludeFields = true };

    private static ReadOnlySpan<byte> Signature => "HXOB\u0001"u8;

    /// <summary>A failure is logged.</summary>
    public void Serialize(string path, object obj) => Write(path, obj, rethrow: false);

    /// <summary>A failure is logged and thrown.</summary>
    public void Serialize<T>(string path, T obj) where T : IDataAsset => Write(path, obj, rethrow: true);

    /// <inheritdoc cref="DeserializeByPath"/>
    public T? Deserialize<T>(string content) where T : class => Read<T>(Encoding.UTF8.GetBytes(content));

    /// <returns>Null if an object of another type is stored.</returns>
    /// <exception cref="InvalidDataException">The data is cut, or of another format.</exception>
    public T? DeserializeByPath<T>(string path) where T : class => Read<T>(File.ReadAllBytes(path));

    private static byte[] Header(Type type) => [.. Signature, .. Encoding.UTF8.GetBytes($"{type}\0")];

    private static T? Read<T>(byte[] bytes) where T : class
    {
        if (StringRecord.HasHeader(bytes))
            return StringRecord.Read(bytes) as T;
        if (!bytes.StartsWith(Signature) || !bytes.Contains((byte)0))
            throw new InvalidDataException("This is no binary object stream, or it is cut.");
        var header = Header(typeof(T));
        if (!bytes.StartsWith(header))
            return null;
        try
        {
            return JsonSerializer.Deserialize<T>(bytes.AsSpan(header.Length), Members);
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"The stored {typeof(T).Name} is damaged. {exception.Message}", exception);
        }
    }

    private void Write(string path, object obj, bool rethrow)
    {
        try
        {
            var bytes = obj is string text
                ? StringRecord.Write(text)
                : [.. Header(obj.GetType()), .. JsonSerializer.SerializeToUtf8Bytes(obj, obj.GetType(), Members)];
            File.WriteAllBytes(path, bytes);
        }
        catch (Exception exception)
        {
            log.Error($"此类无法转换成二进制 {obj.GetType()},{exception}");
            if (rethrow)
                throw;
        }
    }
}

/// <summary>Marks data that people author, and whose loss in a failed save must not go unnoticed.</summary>
public interface IDataAsset;
