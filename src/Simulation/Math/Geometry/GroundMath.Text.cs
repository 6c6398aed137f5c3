using System.Globalization;

namespace Hexbond.Simulation.Math.Geometry;

/// <content>Reading numbers out of texts and bits.</content>
public static partial class GroundMath
{
    private const int MostFractionDigits = 9;

    /// <summary>The field of <paramref name="bitNeed"/> bits that begins at bit <paramref name="bitRemove"/>.</summary>
    public static int GetLongByBinary(int aBinary, int bitRemove, int bitNeed) =>
        (aBinary >> bitRemove) - ((aBinary >> (bitRemove + bitNeed)) << bitNeed);

    public static string StringReverse(string text) =>
        string.Create(text.Length, text, static (reversed, source) =>
        {
            source.CopyTo(reversed);
            reversed.Reverse();
        });

    /// <summary>A decimal number without a detour through floating point; what can't be read counts as 0.</summary>
    public static F64 Str2FP(string? str)
    {
        str = str?.Trim() ?? "";
        var negative = str.StartsWith('-');
        if (negative)
            str = str.Replace("-", "", StringComparison.Ordinal);

        var point = str.IndexOf('.', StringComparison.Ordinal);
        var value = point < 0
            ? IntegerOrZero(str)
            : IntegerOrZero(str.AsSpan(0, point)) + Fraction(str.AsSpan(point + 1));
        return negative ? -value : value;
    }

    private static F64 Fraction(ReadOnlySpan<char> digits)
    {
        digits = digits[..int.Min(digits.Length, MostFractionDigits)];
        F64 value = IntegerOrZero(digits);
        for (var i = 0; i < digits.Length; i++)
            value /= 10;
        return value;
    }

    private static int IntegerOrZero(ReadOnlySpan<char> text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;
}
