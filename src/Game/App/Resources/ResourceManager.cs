using System.Reflection;
using Hexbond.Engine;
using Hexbond.Engine.Assets;
using Hexbond.Engine.Graphics2D;
using Hexbond.Simulation;

namespace Hexbond.Game.App.Resources;

/// <summary>Loads from the content beside the program. What is on disk loads inside the call.</summary>
public class LocalResourceManager(EngineHost host) : IResourceManager
{
    protected EngineHost Host => host;

    public virtual void Init() => throw new NotImplementedException();

    public virtual void SetResourceMode(ResourceMode mode)
    {
        if (mode == ResourceMode.Unspecified)
            throw new KeystoneException("Resource mode is invalid.");
    }

    /// <summary>Always false: nothing is known of an asset before it is loaded.</summary>
    public bool HasAsset(string assetName) =>
        string.IsNullOrEmpty(assetName) ? throw new KeystoneException("Asset name is invalid.") : false;

    public T? LoadAsset<T>(string assetName) where T : class => host.Assets.Load<T>(assetName);

    public Task<T?> LoadAssetAsync<T>(string assetName) where T : class => host.Assets.LoadAsync<T>(assetName);

    public virtual Task<object?> LoadAssetAsync(string assetName, Type assetType) =>
        throw new NotImplementedException();

    public virtual Task<AssetArchive> LoadBundle(string bundleName) => throw new NotImplementedException();
}

/// <summary>
/// Also knows archives, and prefers what the profile's folder "bundles" holds to the game's own content.
/// </summary>
public sealed class ResourceManager(EngineHost host) : LocalResourceManager(host)
{
    private const string BundleRoot = "bundles";

    /// <summary>Setting the mode has done all that is needed.</summary>
    public override void Init() { }

    public override void SetResourceMode(ResourceMode mode)
    {
        base.SetResourceMode(mode);
        Host.Assets.AddFolder(Path.Combine(Host.Device.DataFolder, BundleRoot));
    }

    public override Task<object?> LoadAssetAsync(string assetName, Type assetType) => AsTask(() =>
        typeof(AssetLibrary).GetMethod(nameof(AssetLibrary.Load))!.MakeGenericMethod(assetType)
            .Invoke(Host.Assets, BindingFlags.DoNotWrapExceptions, null, [assetName], null));

    /// <param name="bundleName">Its path below "Art", in any case.</param>
    public override Task<AssetArchive> LoadBundle(string bundleName) => AsTask(() =>
    {
        List<(string, Sprite)> sprites =
            [.. Host.UI.Sprites.List($"Art/{bundleName}")
                .Select(path => (Path.GetFileName(path), LoadAsset<Sprite>(path)!))];
        return sprites.Count > 0
            ? new AssetArchive(bundleName, sprites)
            : throw new KeystoneException($"The archive '{bundleName}' is missing.");
    });

    private static Task<T> AsTask<T>(Func<T> load)
    {
        try
        {
            return Task.FromResult(load());
        }
        catch (Exception exception)
        {
            return Task.FromException<T>(exception);
        }
    }
}
