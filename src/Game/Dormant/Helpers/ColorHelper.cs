using Hexbond.Engine.Graphics;

namespace Hexbond.Game.Dormant.Helpers;

/// <summary>Colors from channels of 0 to 255.</summary>
public static class ColorHelper
{
    /// <summary>The alpha alone runs from 0 to 1.</summary>
    public static Color GetColor(int r, int g, int b, float a = 1) => new(r / 255f, g / 255f, b / 255f, a);
}
