using System.Globalization;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Diagnostics.Commands;

/// <summary>The console's text colors, and small helpers for it and its commands.</summary>
public static class DebugExpand
{
    internal const string Echo = "#ADFF00";
    internal const string Answer = "#F5FF00";
    internal const string Highlight = "#4578FF";

    public static string RichColor(this string text, string color) => $"<color={color}>{text}</color>";

    /// <summary>Destroys all children.</summary>
    public static void Clear(this Transform transform)
    {
        foreach (var child in transform.Owner.Children.ToArray())
            child.Destroy();
    }

    /// <summary>0 for a text that is no integer.</summary>
    public static int GetInt(string? value) =>
        int.TryParse(value, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>Transparent black for a text that is no color.</summary>
    public static Color HexToColor(string? hex) => Color.TryParse(hex, out var color) ? color : Color.Clear;
}
