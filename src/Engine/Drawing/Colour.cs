using System.Globalization;

namespace Hexbond.Engine.Drawing;

/// <summary>A colour with straight (not premultiplied) alpha; every part runs from 0 to 1.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Black = new(0, 0, 0);
    public static readonly Colour Clear = new(0, 0, 0, 0);

    private static readonly Dictionary<string, Colour> Names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = White,
        ["black"] = Black,
        ["clear"] = Clear,
        ["red"] = FromRgb(0xff0000),
        ["green"] = FromRgb(0x008000),
        ["blue"] = FromRgb(0x0000ff),
        ["yellow"] = FromRgb(0xffff00),
        ["orange"] = FromRgb(0xffa500),
        ["purple"] = FromRgb(0x800080),
        ["cyan"] = FromRgb(0x00ffff),
        ["lime"] = FromRgb(0x00ff00),
        ["magenta"] = FromRgb(0xff00ff),
        ["grey"] = FromRgb(0x808080),
        ["gray"] = FromRgb(0x808080),
        ["silver"] = FromRgb(0xc0c0c0),
        ["brown"] = FromRgb(0xa52a2a),
    };

    public static Colour FromRgb(uint rgb, float alpha = 1) =>
        new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f, alpha);

    /// <summary>Reads a name ("red"), #RGB, #RRGGBB or #RRGGBBAA.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Colour colour)
    {
        text = text.Trim();
        if (text.Length == 0 || text[0] != '#')
            return Names.TryGetValue(text.ToString(), out colour);
        colour = default;
        var digits = text[1..];
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;
        switch (digits.Length)
        {
            case 3: colour = FromRgb((value >> 8 & 15) * 0x110000 + (value >> 4 & 15) * 0x1100 + (value & 15) * 0x11); return true;
            case 6: colour = FromRgb(value); return true;
            case 8: colour = FromRgb(value >> 8, (value & 255) / 255f); return true;
            default: return false;
        }
    }

    public static Colour Parse(string text) =>
        TryParse(text, out var colour) ? colour : throw new FormatException($"'{text}' is not a colour.");

    public Colour WithAlpha(float alpha) => this with { A = alpha };

    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Darker or lighter, with the same alpha.</summary>
    public static Colour operator *(Colour colour, float light) => new(colour.R * light, colour.G * light, colour.B * light, colour.A);

    public static Colour Lerp(Colour from, Colour to, float share) => new(
        float.Lerp(from.R, to.R, share), float.Lerp(from.G, to.G, share),
        float.Lerp(from.B, to.B, share), float.Lerp(from.A, to.A, share));

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"#{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}");

    private static int Byte(float part) => (int)(float.Clamp(part, 0, 1) * 255 + 0.5f);
}
