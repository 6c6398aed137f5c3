namespace Hexbond.Simulation.Math;

public partial struct Vector4d
{
    public readonly F64 sqrMagnitude => this * this;

    public readonly F64 magnitude => F64.Sqrt(sqrMagnitude);

    /// <summary>The vector with a length of one; zero stays zero.</summary>
    public readonly Vector4d normalized => this * (F64.One / magnitude);

    public void Normalize() => this = normalized;

    public static Vector4d Normalize(Vector4d a) => a.normalized;

    public static void Normalize(Vector4d a, out Vector4d result) => result = a.normalized;

    public static Vector4d ClampMagnitude(Vector4d a, F64 maxLength)
    {
        var length = a.magnitude;
        return length <= maxLength ? a : a * (maxLength / length);
    }

    public static F64 Distance(Vector4d a, Vector4d b) => (a - b).magnitude;

    public readonly bool IsZero() => sqrMagnitude == 0;

    public readonly bool IsNearlyZero() => sqrMagnitude < ZeroEpsilonSq;
}
