namespace Hexbond.Simulation.Math;

public static class ListExtension
{
    /// <summary>The first three numbers; missing ones are 0.</summary>
    public static Vector3d ToVector3d(this List<F64> list) => new(At(list, 0), At(list, 1), At(list, 2));

    private static F64 At(List<F64> list, int place) => place < list.Count ? list[place] : F64.Zero;
}
