using System.Xml.Linq;

namespace Hexbond.Engine.Assets;

/// <summary>The attributes of one element. Each is asked for by name; one that nobody asked for is a fault.</summary>
public sealed class MarkupAttributes(XElement element)
{
    private readonly HashSet<string> _asked = [];

    public string? Text(string name)
    {
        _asked.Add(name);
        return element.Attribute(name)?.Value;
    }

    public T Get<T>(string name, T otherwise) where T : notnull
    {
        _asked.Add(name);
        return element.Attribute(name) is { } attribute ? (T)Read(attribute, typeof(T)) : otherwise;
    }

    /// <summary>Several values of one kind, separated by spaces.</summary>
    public T[] GetAll<T>(string name) where T : notnull
    {
        _asked.Add(name);
        return element.Attribute(name) is { } attribute
            ? [.. attribute.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(part => (T)Read(attribute, typeof(T), part))]
            : [];
    }

    public void RefuseOthers()
    {
        if (element.Attributes().FirstOrDefault(attribute => !_asked.Contains(attribute.Name.LocalName)) is { } unknown)
            throw new MarkupException(unknown, $"<{element.Name}> knows no '{unknown.Name}'.");
    }

    private static object Read(XAttribute attribute, Type type, string? text = null)
    {
        try
        {
            return ValueParser.Read(text ?? attribute.Value, type);
        }
        catch (FormatException exception)
        {
            throw new MarkupException(attribute, $"{attribute.Name}: {exception.Message}", exception);
        }
    }
}
