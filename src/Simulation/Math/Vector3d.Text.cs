using System.Globalization;
using System.Numerics;

namespace Hexbond.Simulation.Math;

public partial struct Vector3d
{
    /// <summary>Reads "1,2.5,-3", the form that <see cref="ToString()"/> writes.</summary>
    public static Vector3d FromString(string s)
    {
        var parts = s.Split(',');
        return new(F64.ParseDouble(parts[0]), F64.ParseDouble(parts[1]), F64.ParseDouble(parts[2]));
    }

    public override readonly string ToString() => $"{x},{y},{z}";

    public readonly string ToString(string f)
    {
        var culture = CultureInfo.InvariantCulture;
        return $"{x.Double.ToString(f, culture)},{y.Double.ToString(f, culture)},{z.Double.ToString(f, culture)}";
    }

    public readonly Vector3 ToVector3() => new(x, y, z);
}
