namespace Hexbond.Game.Dormant.Helpers;

/// <summary>Helpers for linked lists and call stacks.</summary>
public static class UtilGame
{
    /// <summary>The action may remove the node that it is given.</summary>
    public static void ForeachLinkList<T>(LinkedList<T> list, Action<LinkedListNode<T>> action)
    {
        for (var node = list.First; node is not null;)
        {
            var next = node.Next;
            action(node);
            node = next;
        }
    }

    /// <summary>The methods on the call stack, a line each.</summary>
    public static string StackString() => "\n" + string.Concat(
        from line in Environment.StackTrace.Split('\n', StringSplitOptions.RemoveEmptyEntries)
        select Search_string(line, "at", "(") + "\n");

    /// <summary>
    /// What stands between the first <paramref name="s1"/> and the next <paramref name="s2"/>; else empty.
    /// </summary>
    public static string Search_string(string s, string s1, string s2)
    {
        var start = s.IndexOf(s1, StringComparison.Ordinal);
        var end = start < 0 ? -1 : s.IndexOf(s2, start + s1.Length, StringComparison.Ordinal);
        return end < 0 ? "" : s[(start + s1.Length)..end];
    }
}

/// <summary>The client's clock, counted from 1970-01-01 00:00 UTC.</summary>
public static class TimeHelper
{
    /// <summary>In milliseconds.</summary>
    public static long ClientNow(TimeProvider? clock = null) =>
        (clock ?? TimeProvider.System).GetUtcNow().ToUnixTimeMilliseconds();

    /// <inheritdoc cref="ClientNow"/>
    public static long Now(TimeProvider? clock = null) => ClientNow(clock);

    public static long ClientNowSeconds(TimeProvider? clock = null) => ClientNow(clock) / 1000;
}

/// <summary>A note for whoever reads the code with a tool.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class RemarkAttribute(string remark) : Attribute
{
    public string Remark => remark;
}
