namespace Hexbond.Engine.Drawing.Flat.Sprites;

/// <summary>The sprites of one authored file, by name.</summary>
internal sealed class SpriteSheet(Dictionary<string, Sprite> sprites)
{
    public Sprite? Find(string name) => sprites.GetValueOrDefault(name);
}
