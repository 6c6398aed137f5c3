using Hexbond.Simulation.Logging;

namespace Hexbond.Simulation.Data;

public sealed partial class DataTableManager
{
    private IResourceManager? _resourceManager;
    private IDataTableHelper? _helper;

    private IDataTableHelper Helper => _helper ?? throw new KeystoneException("You must set data table helper first.");

    public void SetResourceManager(IResourceManager resourceManager) =>
        _resourceManager = resourceManager ?? throw new KeystoneException("Resource manager is invalid.");

    public void SetDataTableHelper(IDataTableHelper helper) =>
        _helper = helper ?? throw new KeystoneException("Data table helper is invalid.");

    /// <summary>
    /// Runs on by itself. The promise gets the asset, or null, before its rows are read; what fails then is only
    /// logged.
    /// </summary>
    public async void LoadDataTable(
        string assetName, LoadType loadType, TaskCompletionSource<object?>? promise, LoadDataTableInfo info)
    {
        try
        {
            await LoadDataTable(assetName, loadType, info, asset => promise?.TrySetResult(asset));
        }
        catch (Exception exception)
        {
            SimulationLog.Listener?.Error(exception.ToString());
            promise?.TrySetException(exception);
        }
    }

    public Task LoadDataTable(string assetName, LoadType loadType, LoadDataTableInfo info) =>
        LoadDataTable(assetName, loadType, info, _ => { });

    private async Task LoadDataTable(
        string assetName, LoadType loadType, LoadDataTableInfo info, Action<object?> onAssetLoaded)
    {
        if (_resourceManager is null)
            throw new KeystoneException("You must set resource manager first.");
        var helper = Helper;
        object? asset = loadType == LoadType.Text
            ? await _resourceManager.LoadAssetAsync<string>(assetName)
            : await _resourceManager.LoadAssetAsync<byte[]>(assetName);
        onAssetLoaded(asset);
        if (asset is null)
            throw new KeystoneException($"加载数据失败:{assetName}表格不存在!!!");
        if (!helper.LoadDataTable(asset, loadType, info))
            throw new KeystoneException($"Load data table failure in helper, asset name '{assetName}'.");
    }
}
