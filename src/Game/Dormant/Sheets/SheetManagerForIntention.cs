using Hexbond.Engine;
using Hexbond.Engine.Assets;

namespace Hexbond.Game.Dormant.Sheets;

/// <summary>
/// The rows of all sheets by key. A sheet is read at its first use; one that can't be read throws a
/// <see cref="SheetException"/> and stays as it was. For a sheet X the build generates <c>GetX(key)</c>,
/// <c>GetXKeyCount()</c> and <c>GetAllX()</c>, which hands out the manager's own map.
/// </summary>
public sealed partial class SheetManagerForIntention
{
    /// <summary>A sheet's asset lies here under the name of its row class, bare or with ".bytes".</summary>
    public const string Folder = "Other/Sheet/IntentionSystem/ExportBytes/";

    private readonly AssetLibrary _assets;

    public SheetManagerForIntention(AssetLibrary assets)
    {
        _assets = assets;
        assets.AddKind(file => new SheetAsset(file.ReadBytes()), ".bytes");
    }

    /// <summary>The one manager of a host, made at the first call.</summary>
    public static SheetManagerForIntention Instance(EngineHost host)
    {
        if (host.Services.TryResolve<SheetManagerForIntention>() is not { } manager)
            host.Services.Register(manager = new SheetManagerForIntention(host.Assets));
        return manager;
    }

    /// <summary>Reads every sheet anew, in the order of their include tags, up to the first that fails.</summary>
    public partial void InitAll();

    /// <summary>Lets go of every sheet. Maps that were handed out keep their rows.</summary>
    public partial void ClearAll();

    /// <summary>Of two rows with one key the later stays.</summary>
    private static Dictionary<TKey, TRow> BuildMap<TKey, TRow>(List<TRow> rows, Func<TRow, TKey> keyOf)
        where TKey : notnull
    {
        Dictionary<TKey, TRow> map = new(rows.Count);
        foreach (var (index, row) in rows.Index())
            map[keyOf(row) ?? throw new SheetException(typeof(TRow).Name, index + 1, "It has no id.")] = row;
        return map;
    }

    private T GetSheetInfo<T>(string fileName) where T : BaseList, new()
    {
        T list = new();
        list.Read(ReadAsset(fileName));
        return list;
    }

    private byte[] ReadAsset(string fileName)
    {
        var path = Folder + fileName;
        try
        {
            var asset = _assets.Has<SheetAsset>(path) ? _assets.Load<SheetAsset>(path) : null;
            return asset?.Bytes ?? throw new SheetException(fileName, row: null, $"There is no asset '{path}'.");
        }
        catch (AssetException exception)
        {
            throw new SheetException(fileName, row: null, exception.Message, exception);
        }
        finally
        {
            // The library would otherwise answer the next load from memory.
            _assets.Forget<SheetAsset>();
        }
    }

    private sealed record SheetAsset(byte[] Bytes);
}
