using System.Globalization;

namespace Hexbond.Simulation.Math;

public partial struct Vector2d
{
    /// <summary>Reads "1,2.5", the form that <see cref="ToString()"/> writes.</summary>
    public static Vector2d FromString(string s)
    {
        var parts = s.Split(',');
        return new(F64.ParseDouble(parts[0]), F64.ParseDouble(parts[1]));
    }

    public override readonly string ToString() => $"{x},{y}";

    public readonly string ToString(string f)
    {
        var culture = CultureInfo.InvariantCulture;
        return $"{x.Double.ToString(f, culture)},{y.Double.ToString(f, culture)}";
    }
}
