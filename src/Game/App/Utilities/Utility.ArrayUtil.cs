namespace Hexbond.Game.App.Utilities;

public static partial class Utility
{
    /// <summary>Joins and intersects lists, keeping their order.</summary>
    public static class ArrayUtil
    {
        public static List<T> GetIntersection<T>(IEnumerable<T> a, IEnumerable<T> b) => [.. a.Intersect(b)];

        public static List<T> MergeArray<T>(IEnumerable<T> a, IEnumerable<T> b, bool duplicates) =>
            [.. duplicates ? a.Concat(b) : a.Union(b)];

        public static T[] ArrayCopy<T>(T[] types1, T[] types2) => [.. types1, .. types2];

        public static T[] BlockCopyArray<T>(T[] types1, T[] types2) where T : unmanaged => ArrayCopy(types1, types2);

        /// <summary>Draws without repetition, and leaves the source changed.</summary>
        /// <param name="random">Never a battle's generator; the shared one by default.</param>
        public static T[] GetRandomSequence<T>(T[] source, int count, Random? random = null)
        {
            ArgumentOutOfRangeException.ThrowIfGreaterThan(count, source.Length);
            var drawn = new T[Math.Max(0, count)];
            for (int i = 0, left = source.Length; i < drawn.Length; i++)
            {
                var index = (random ?? Random.Shared).Next(left);
                drawn[i] = source[index];
                source[index] = source[--left];
            }

            return drawn;
        }
    }
}
