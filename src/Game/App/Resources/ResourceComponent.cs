using System.Text.Json;
using Hexbond.Engine.Assets;
using Hexbond.Engine.Graphics2D;
using Hexbond.Game.App.Settings;
using Hexbond.Simulation.Data;

namespace Hexbond.Game.App.Resources;

/// <summary>The client's door to its assets; <see cref="AssetUtility"/> spells their paths.</summary>
public sealed class ResourceComponent : KeystoneComponent
{
    public ResourceMode ResourceMode { get; set; } = ResourceMode.Package;

    public IResourceManager ResourceManager { get; private set; } = null!;

    public override void Init()
    {
        ResourceManager = new ResourceManager(Host);
        ResourceManager.SetResourceMode(ResourceMode);
        ResourceManager.Init();
    }

    public T? LoadAsset<T>(string assetName) where T : class => ResourceManager.LoadAsset<T>(assetName);

    public Task<T?> LoadAssetAsync<T>(string assetName) where T : class => ResourceManager.LoadAssetAsync<T>(assetName);

    public Task<AssetArchive> LoadBundle(string bundleName) => ResourceManager.LoadBundle(bundleName);

    /// <summary>A sprite of the UI. Despite the name there is nothing to wait for.</summary>
    public Sprite? GetSpriteAsync(string path) => LoadAsset<Sprite>(AssetUtility.GetUISprite(path));

    /// <summary>The text of a file without which the game can't go on.</summary>
    public string RequireText(string assetName) =>
        LoadAsset<string>(assetName) ?? throw new FileNotFoundException($"The file '{assetName}' is missing.");

    /// <summary>Reads a configuration; a failure names the file and the position in it.</summary>
    public T LoadConfig<T>(string configName)
    {
        var path = AssetUtility.GetConfigAsset(configName, LoadType.Text);
        try
        {
            return JsonMgr.LoadDataString<T>(RequireText(path));
        }
        catch (JsonException exception)
        {
            throw new AssetException(path, exception.Message, exception);
        }
    }
}
