using Hexbond.Game.App.Utilities;

namespace Hexbond.Game.Diagnostics;

/// <summary>Stamps a text with the local time, down to the millisecond.</summary>
public static class DebugLogTimer
{
    public static string GetTime(string content, TimeProvider? clock = null)
    {
        var now = (clock ?? TimeProvider.System).GetLocalNow().DateTime;
        return Utility.Text.Format("{0} 时间 : {1} . 毫秒 : {2}", content, now, now.Millisecond);
    }
}

/// <summary>Colored trace calls that are switched off: they write nothing.</summary>
public static class MyDebug
{
    public static void Log(object? message, string color) { }

    public static void SelectColor(object? message, string color) { }
}
