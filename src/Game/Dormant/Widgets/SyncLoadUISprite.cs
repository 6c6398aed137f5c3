using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game.App;

namespace Hexbond.Game.Dormant.Widgets;

/// <summary>Loads the sprite of an image by its path.</summary>
public sealed class SyncLoadUISprite : AppComponent
{
    private string _spritePath = "";
    private bool _isCreated;

    /// <summary>An empty path and the present one are ignored.</summary>
    public string? SpritePath
    {
        get => _spritePath;
        set
        {
            if (!string.IsNullOrEmpty(value) && value != _spritePath)
                Reset(value);
        }
    }

    /// <summary>Stands before the path in place of the folder of the UI's sprites.</summary>
    public string OverridePathPrefix { get; set; } = "";

    /// <summary>The image on this object, unless another is named.</summary>
    public Image? Image { get; set; }

    public bool IsSync { get; set; }

    /// <summary>Activates the object once the sprite is there.</summary>
    public bool AutoShow { get; set; }

    public bool AutoSetNativeSize { get; set; }

    private Image Target => Image ??= Owner.Get<Image>()!;

    /// <summary>Loads a path even if it is the present one; null takes the sprite away.</summary>
    public void Reset(string? path)
    {
        _spritePath = path ?? "";
        if (path is null)
            Target.Sprite = null;
        else if (_isCreated && path != "")
            GameEntry.Forget(Load(path));
    }

    protected override void OnCreate()
    {
        _isCreated = true;
        Reset(_spritePath);
    }

    private async Task Load(string path)
    {
        var (resource, name) =
            (GameEntry.Resource, OverridePathPrefix == "" ? AssetUtility.GetUISprite(path) : OverridePathPrefix + path);
        Target.Sprite = IsSync ? resource.LoadAsset<Sprite>(name) : await resource.LoadAssetAsync<Sprite>(name);
        if (AutoSetNativeSize)
            Target.SetNativeSize();
        Owner.Active |= AutoShow;
    }
}
