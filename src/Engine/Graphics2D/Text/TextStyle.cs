using Hexbond.Engine.Graphics;

namespace Hexbond.Engine.Graphics2D.Text;

/// <summary>How a text is colored. Lengths are in the unit of its size.</summary>
/// <param name="Size">The size that the text was laid out with.</param>
/// <param name="Top">The color, or that of the upper edge.</param>
/// <param name="Bottom">The color of the lower edge.</param>
/// <param name="Outline">How wide the line round the letters is; 0 for none.</param>
/// <param name="OutlineColor">Its color.</param>
/// <param name="Shadow">How far below the text its soft shadow falls; 0 for none.</param>
/// <param name="Slant">How far the letters lean to the right, as a fraction of their height.</param>
public readonly record struct TextStyle(
    float Size, Color Top, Color Bottom, float Outline, Color OutlineColor, float Shadow, float Slant);
