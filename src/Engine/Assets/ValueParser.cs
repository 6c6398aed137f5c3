using System.Globalization;
using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics2D;

namespace Hexbond.Engine.Assets;

/// <summary>
/// Reads values as authored files write them: numbers of one value stand side by side, separated by spaces.
/// </summary>
public static class ValueParser
{
    private static readonly Dictionary<Type, Func<string, object>> Readers = new()
    {
        [typeof(string)] = text => text.Replace("\\n", "\n"),
        [typeof(bool)] = text => bool.Parse(text),
        [typeof(int)] = text => int.Parse(text, CultureInfo.InvariantCulture),
        [typeof(float)] = text => Numbers(text, 1)[0],
        [typeof(float[])] = text => Numbers(text),
        [typeof(Vector2)] = text =>
            Numbers(text, 1, 2) is [var x, .. var rest] ? new Vector2(x, rest is [var y] ? y : x) : default,
        [typeof(Vector3)] = text => Numbers(text, 3) is [var x, var y, var z] ? new Vector3(x, y, z) : default,
        [typeof(Insets)] = text => Numbers(text, 1, 4) is [var left, var bottom, var right, var top]
            ? new Insets(left, bottom, right, top)
            : new Insets(Numbers(text, 1)[0]),
        [typeof(Color)] = text => Color.Parse(text),
    };

    public static bool CanRead(Type type) => Readers.ContainsKey(Bare(type)) || Bare(type).IsEnum;

    /// <exception cref="FormatException">The text is no such value.</exception>
    public static object Read(string text, Type type)
    {
        type = Bare(type);
        try
        {
            return type.IsEnum ? Enum.Parse(type, text, ignoreCase: true) : Readers[type](text);
        }
        catch (Exception exception) when (exception is FormatException or ArgumentException or OverflowException)
        {
            throw new FormatException($"'{text}' is no {type.Name}.", exception);
        }
    }

    private static Type Bare(Type type) => Nullable.GetUnderlyingType(type) ?? type;

    private static float[] Numbers(string text, params ReadOnlySpan<int> counts)
    {
        float[] numbers = [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(part => float.Parse(part, NumberStyles.Float, CultureInfo.InvariantCulture))];
        return counts.IsEmpty || counts.Contains(numbers.Length) ? numbers : throw new FormatException();
    }
}
