using Hexbond.Engine.Curves;
using Hexbond.Engine.Logging;

namespace Hexbond.Engine.Assets;

/// <summary>
/// Everything authored, by kind and path. What is on disk loads inside the call, so an awaited load
/// never costs a frame. A missing asset is logged and gives null; a damaged one throws.
/// </summary>
public sealed class AssetLibrary
{
    private readonly IReadOnlyList<string> _folders;
    private readonly Log _log;
    private readonly Dictionary<Type, Kind> _kinds = [];
    private readonly Dictionary<(Type, string), Loaded> _loaded = [];

    internal AssetLibrary(IReadOnlyList<string> folders, Log log)
    {
        _folders = [.. folders.Select(folder => Path.GetFullPath(folder) + Path.DirectorySeparatorChar)];
        _log = log;
        AddKind(file => file.ReadText(), ".txt", ".json", ".tsv");
        AddKind(file => file.ReadBytes(), ".bytes");
        AddKind(file => CurveSet.Parse(file.ReadText()), ".curves");
    }

    /// <summary>Teaches the library to read one kind of asset. A path may leave out these extensions.</summary>
    public void AddKind<T>(Func<AssetFile, T> read, params string[] extensions) where T : class =>
        _kinds[typeof(T)] = new Kind(read, extensions);

    public bool Has<T>(string path) where T : class => FindFile(KindOf(typeof(T)), path) is not null;

    public T? Load<T>(string path) where T : class
    {
        if (_loaded.TryGetValue((typeof(T), path), out Loaded? loaded))
            return (T?)loaded.Asset;

        Kind kind = KindOf(typeof(T));
        if (FindFile(kind, path) is not { } file)
        {
            _log.Error($"There is no asset '{path}' ({typeof(T).Name}).");
            return null;
        }
        T asset = Read<T>(kind, new AssetFile(path, file));
        _loaded[(typeof(T), path)] = new Loaded(asset);
        return asset;
    }

    public Task<T?> LoadAsync<T>(string path) where T : class
    {
        try
        {
            return Task.FromResult(Load<T>(path));
        }
        catch (AssetException exception)
        {
            return Task.FromException<T?>(exception);
        }
    }

    /// <summary>Forgets every asset that nothing else refers to any more.</summary>
    public void UnloadUnused()
    {
        foreach (Loaded loaded in _loaded.Values)
            loaded.Asset = null;
        GC.Collect();
        GC.WaitForPendingFinalizers();
        foreach (((Type, string) key, Loaded loaded) in _loaded.ToArray())
        {
            loaded.Asset = loaded.Trace.Target;
            if (loaded.Asset is null)
                _loaded.Remove(key);
        }
    }

    private static T Read<T>(Kind kind, AssetFile file)
    {
        try
        {
            return ((Func<AssetFile, T>)kind.Read)(file);
        }
        catch (Exception exception) when (exception is not AssetException)
        {
            throw new AssetException(file.Path, exception.Message, exception);
        }
    }

    private Kind KindOf(Type type) => _kinds.TryGetValue(type, out Kind? kind)
        ? kind
        : throw new InvalidOperationException($"No kind of asset gives a {type.Name}.");

    private string? FindFile(Kind kind, string path)
    {
        foreach (string folder in _folders)
        {
            string file = Path.GetFullPath(Path.Combine(folder, path));
            if (!file.StartsWith(folder, StringComparison.Ordinal))
                continue;
            if (File.Exists(file))
                return file;
            if (kind.Extensions.Select(extension => file + extension).FirstOrDefault(File.Exists) is { } found)
                return found;
        }
        return null;
    }

    private sealed record Kind(Delegate Read, string[] Extensions);

    private sealed class Loaded(object asset)
    {
        public object? Asset { get; set; } = asset;
        public WeakReference Trace { get; } = new(asset);
    }
}
