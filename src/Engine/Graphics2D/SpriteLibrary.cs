using Hexbond.Engine.Assets;
using Hexbond.Engine.Graphics2D.Text;

namespace Hexbond.Engine.Graphics2D;

/// <summary>
/// Finds sprites by path: "Art/UI/UISprites/Fight/Bar.png" is the sprite "Bar" in the sheet "Art/UI/UISprites/Fight.xml".
/// </summary>
internal sealed class SpriteLibrary
{
    private const string Root = "Art/UI/UISprites/";

    private readonly AssetLibrary _assets;

    public SpriteLibrary(AssetLibrary assets, FontLibrary fonts)
    {
        _assets = assets;
        var icons = new IconSet(assets);
        assets.AddKind(file => new SpriteReader(icons, fonts, name => Find(Root + name)).Read(MarkupFile.Read(file)), ".xml");
        assets.AddSource(Find);
    }

    private Sprite? Find(string path)
    {
        var slash = path.LastIndexOf('/');
        return slash > 0 && _assets.Has<SpriteSheet>(path[..slash])
            ? _assets.Load<SpriteSheet>(path[..slash])!.Find(Path.GetFileNameWithoutExtension(path[slash..]))
            : null;
    }
}

/// <summary>The sprites of one authored file, by name.</summary>
internal sealed class SpriteSheet(Dictionary<string, Sprite> sprites)
{
    public Sprite? Find(string name) => sprites.GetValueOrDefault(name);
}
