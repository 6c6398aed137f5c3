namespace Hexbond.Engine.Drawing.Flat.Lettering;

/// <summary>How a text is coloured. Lengths are in the unit of its size.</summary>
/// <param name="Size">The size that the text was laid out with.</param>
/// <param name="Top">The colour, or that of the upper edge.</param>
/// <param name="Bottom">The colour of the lower edge.</param>
/// <param name="Outline">How wide the line round the letters is; 0 for none.</param>
/// <param name="OutlineColour">Its colour.</param>
/// <param name="Shadow">How far below the text its soft shadow falls; 0 for none.</param>
/// <param name="Slant">How far the letters lean to the right, as a share of their height.</param>
public readonly record struct LetterStyle(
    float Size, Colour Top, Colour Bottom, float Outline, Colour OutlineColour, float Shadow, float Slant);
