namespace Hexbond.Engine.Drawing.Flat.Lettering;

/// <summary>The characters of one line, and where it begins and how far it reaches.</summary>
public readonly record struct LaidLine(int Start, int End, float Left, float Width);
