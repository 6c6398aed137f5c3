using System.Globalization;

namespace Hexbond.Simulation.Math;

public readonly partial struct F64
{
    /// <summary>
    /// Reads the text as a <see cref="float"/>: "0.1" is the float nearest to a tenth. "1,5" is refused, not 15.
    /// </summary>
    public static F64 Parse(ReadOnlySpan<char> text) =>
        new(float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture));

    public static F64 Parse(string text) => Parse(text.AsSpan());

    public static F64 Parse(object value) => Parse(value.ToString()!);

    /// <summary>Reads the text with the precision of a <see cref="double"/>, as the vectors do.</summary>
    internal static F64 ParseDouble(string text) => new(double.Parse(text, CultureInfo.InvariantCulture));

    public override string ToString() => Double.ToString(CultureInfo.InvariantCulture);

    public string ToString(string format) => Float.ToString(format, CultureInfo.InvariantCulture);

    public string ToString(IFormatProvider provider) => Float.ToString(provider);

    public string Console() => Float.ToString(CultureInfo.InvariantCulture);
}
