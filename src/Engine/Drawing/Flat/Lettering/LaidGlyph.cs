using System.Numerics;

namespace Hexbond.Engine.Drawing.Flat.Lettering;

/// <summary>A glyph in its place: the pen's point on the baseline, measured from the text's top left corner, y down.</summary>
public readonly record struct LaidGlyph(Typeface Typeface, ushort Glyph, Vector2 Pen, Colour? Colour);
