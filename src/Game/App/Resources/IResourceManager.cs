using Hexbond.Engine.Graphics2D;

namespace Hexbond.Game.App.Resources;

/// <summary>Loads assets by path. A missing one is logged and gives null; a damaged one is an error.</summary>
public interface IResourceManager : Simulation.Data.IResourceManager
{
    void Init();
    void SetResourceMode(ResourceMode mode);
    bool HasAsset(string assetName);
    T? LoadAsset<T>(string assetName) where T : class;
    Task<object?> LoadAssetAsync(string assetName, Type assetType);
    Task<AssetArchive> LoadBundle(string bundleName);
}

public enum ResourceMode
{
    Unspecified = 0,
    Package = 1,
    Updatable = 2,
}

/// <summary>A folder or sheet of sprites that is loaded as a whole.</summary>
public sealed record AssetArchive(string Name, IReadOnlyList<(string Name, Sprite Sprite)> Sprites);
