namespace Hexbond.Engine.Sound.Synthesis;

/// <summary>A value that may change while a sound lasts: it glides from each number to the next in equal times.</summary>
internal sealed class Sweep(params float[] points)
{
    public float At(float share)
    {
        if (share >= 1 || points.Length == 1)
            return points[^1];
        var place = share * (points.Length - 1);
        var before = (int)place;
        // Ears hear ratios: half way between 100 and 400 is 200.
        return points[before] * MathF.Pow(points[before + 1] / points[before], place - before);
    }
}
