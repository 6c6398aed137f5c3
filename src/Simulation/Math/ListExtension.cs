namespace Hexbond.Simulation.Math;

/// <summary>Lists from table cells, read as vectors or round and round.</summary>
public static class ListExtension
{
    /// <summary>The first three numbers; missing ones are 0.</summary>
    public static Vector3d ToVector3d(this List<F64> list) => new(At(list, 0), At(list, 1), At(list, 2));

    /// <summary>Moves an index on by one, and back to 0 at the end of the list.</summary>
    public static void ToNext<T>(this List<T> list, ref int index) => index = index + 1 >= list.Count ? 0 : index + 1;

    /// <summary>The item at an index, which then moves on.</summary>
    public static T GetValue<T>(this List<T> list, ref int index)
    {
        var item = list[index];
        list.ToNext(ref index);
        return item;
    }

    private static F64 At(List<F64> list, int index) => index < list.Count ? list[index] : F64.Zero;
}
