using Hexbond.Engine.Assets;
using SkiaSharp;

namespace Hexbond.Engine.Graphics2D;

/// <summary>The icons that the build took along: outlines in a square of 512 units.</summary>
internal sealed class IconSet(AssetLibrary assets)
{
    private Dictionary<string, string>? _outlines;

    public SKPath? Find(string name)
    {
        _outlines ??= (assets.Load<string>("Art/Icons") ?? "")
            .Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(line => line.Split('\t'))
            .ToDictionary(parts => parts[0], parts => parts[1]);
        return _outlines.TryGetValue(name, out var outline) ? SKPath.ParseSvgPathData(outline) : null;
    }
}
