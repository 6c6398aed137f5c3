namespace Hexbond.Engine.Drawing.Flat.Lettering;

/// <summary>How a glyph is painted, in pixels: its size, how far its edge grows, how soft it is, how far it leans.</summary>
public readonly record struct GlyphLook(float Size, float Outline = 0, float Blur = 0, float Slant = 0);
