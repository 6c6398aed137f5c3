using System.Text;
using System.Xml;
using System.Xml.Serialization;
using Hexbond.Engine.Logging;

namespace Hexbond.Game.Dormant.Archives;

/// <summary>Stores one object as XML. Only the type that the reader names is created, and DTDs are refused.</summary>
public sealed class XMLSerialization(Log log)
{
    public void Serialize(string path, object obj) => Write(path, obj, obj.GetType());

    public void Serialize<T>(string path, T obj) => Write(path, obj, typeof(T));

    /// <returns>Null if the file can't be read as that type; the log says why.</returns>
    public object? DeserializeByPath(string path, Type type)
    {
        try
        {
            using var file = File.OpenRead(path);
            using var reader = XmlReader.Create(file);
            return new XmlSerializer(type).Deserialize(reader);
        }
        catch (Exception exception)
        {
            log.Error($"此xml无法转成二进制: {path},{exception}");
            return null;
        }
    }

    /// <returns>Null if the text holds an object of another type. A damaged text throws.</returns>
    public T? Deserialize<T>(string content) where T : class
    {
        using var reader = XmlReader.Create(new MemoryStream(Encoding.UTF8.GetBytes(content)));
        XmlSerializer serializer = new(typeof(T));
        return serializer.CanDeserialize(reader) ? serializer.Deserialize(reader) as T : null;
    }

    private static void Write(string path, object? obj, Type type)
    {
        // In memory first, so that an object that can't be written leaves the earlier file alone.
        using MemoryStream bytes = new();
        using (var writer = XmlWriter.Create(bytes, new XmlWriterSettings { Indent = true }))
            new XmlSerializer(type).Serialize(writer, obj);
        File.WriteAllBytes(path, bytes.ToArray());
    }
}
