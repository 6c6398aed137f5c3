namespace Hexbond.Simulation.Data;

/// <summary>Where the tables' assets come from: text as a <c>string</c>, packed rows as a <c>byte[]</c>.</summary>
public interface IResourceManager
{
    /// <returns>The asset, or null when there is none of that name.</returns>
    Task<T?> LoadAssetAsync<T>(string assetName) where T : class;
}
