using Hexbond.Engine.Assets;
using SkiaSharp;

namespace Hexbond.Engine.Drawing.Flat.Lettering;

/// <summary>Loads the game's typefaces when they are first used.</summary>
internal sealed class FontShelf
{
    private readonly AssetLibrary _assets;
    private readonly Typeface?[] _typefaces = new Typeface?[Enum.GetValues<Font>().Length];

    public FontShelf(AssetLibrary assets)
    {
        _assets = assets;
        assets.AddKind(Read, ".ttf");
    }

    public Typeface this[Font font] => _typefaces[(int)font] ??= Load(font);

    private static Typeface Read(AssetFile file) =>
        new(SKTypeface.FromFile(file.FullPath) ?? throw new InvalidDataException("it is no font."));

    private Typeface Load(Font font)
    {
        var typeface = _assets.Load<Typeface>($"Art/Fonts/{font}") ?? new Typeface(SKTypeface.Default);
        if (font == Font.Title)
            typeface.Next = this[Font.Bold];
        return typeface;
    }
}
