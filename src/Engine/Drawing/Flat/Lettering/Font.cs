namespace Hexbond.Engine.Drawing.Flat.Lettering;

/// <summary>The typefaces that the game ships; each is the file of its name under <c>Art/Fonts</c>.</summary>
public enum Font
{
    /// <summary>For reading.</summary>
    Text,

    /// <summary>For names, numbers and buttons.</summary>
    Bold,

    /// <summary>For titles: it has the stroke of a brush.</summary>
    Title,
}
