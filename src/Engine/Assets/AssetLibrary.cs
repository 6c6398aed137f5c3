using System.Runtime;
using Hexbond.Engine.Animation;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Logging;

namespace Hexbond.Engine.Assets;

/// <summary>
/// Everything authored, by kind and path. What is on disk loads inside the call, so an awaited load
/// never costs a frame. A missing asset is logged and gives null. A damaged one is read once, and throws the same
/// exception at every use, which the log tells once.
/// </summary>
public sealed class AssetLibrary
{
    private readonly List<string> _folders = [];
    private readonly Log _log;
    private readonly Dictionary<Type, Kind> _kinds = [];
    private readonly List<Delegate> _sources = [];
    private readonly Dictionary<(Type, string), Loaded> _loaded = [];
    private readonly HashSet<(Type, string)> _missing = [];
    private readonly Dictionary<(Type, string), AssetException> _failures = [];
    private readonly List<(Type Kind, AssetFile File)> _reading = [];

    internal AssetLibrary(IReadOnlyList<string> folders, Log log)
    {
        foreach (var folder in folders.Reverse())
            AddFolder(folder);
        _log = log;
        AddKind(file => file.ReadText(), ".txt", ".json", ".tsv");
        AddKind(file => file.ReadBytes(), ".bytes");
        AddKind(file => new VideoClip(file.Path, file.ReadBytes()), ".webp");
        AddKind(file => CurveSet.Parse(file.ReadText()), ".curves");
        AddKind(file => MaterialReader.Read(MarkupFile.Read(file)), ".xml");
    }

    /// <summary>Raised after <see cref="UnloadUnused"/>, when a long frame disturbs nobody.</summary>
    public event Action? Unloaded;

    /// <summary>Adds a folder that is searched before all others.</summary>
    public void AddFolder(string folder) =>
        _folders.Insert(0, Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar);

    /// <summary>Teaches the library to read one kind of asset. A path may leave out these extensions.</summary>
    public void AddKind<T>(Func<AssetFile, T> read, params string[] extensions) where T : class =>
        _kinds[typeof(T)] = new Kind(read, extensions);

    /// <summary>
    /// Lets somebody else provide assets of a kind that are no files of their own; null for paths it doesn't know.
    /// </summary>
    public void AddSource<T>(Func<string, T?> find) where T : class => _sources.Add(find);

    public bool Has<T>(string path) where T : class =>
        FindElsewhere<T>(path) is not null
            || (_kinds.TryGetValue(typeof(T), out var kind) && FindFile(kind, path) is not null);

    /// <summary>The paths of all files of a kind below a folder.</summary>
    public IEnumerable<string> List<T>(string folder) where T : class =>
        from root in _folders
        where Directory.Exists(root + folder)
        from file in Directory.EnumerateFiles(root + folder, "*", SearchOption.AllDirectories)
        from extension in _kinds[typeof(T)].Extensions
        where file.EndsWith(extension, StringComparison.Ordinal)
        select file[root.Length..^extension.Length].Replace(Path.DirectorySeparatorChar, '/');

    public T? Load<T>(string path) where T : class
    {
        if (_loaded.TryGetValue((typeof(T), path), out var loaded))
            return (T?)loaded.Asset;
        if (_failures.TryGetValue((typeof(T), path), out var failure))
            throw failure;

        var asset = FindElsewhere<T>(path) ?? Read<T>(path);
        if (asset is not null)
            _loaded[(typeof(T), path)] = new Loaded(asset);
        else if (_missing.Add((typeof(T), path)))
            _log.Error($"There is no asset '{path}' ({typeof(T).Name}).");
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

    /// <summary>Forgets every asset of a kind, so that the next one who asks gets what the file says then.</summary>
    public void Forget<T>() where T : class
    {
        var known = _loaded.Keys.Concat(_missing).Concat(_failures.Keys);
        foreach (var key in known.Where(key => key.Item1 == typeof(T)).ToArray())
        {
            _loaded.Remove(key);
            _missing.Remove(key);
            _failures.Remove(key);
        }
    }

    /// <summary>Forgets every asset that nothing else refers to any more.</summary>
    public void UnloadUnused()
    {
        foreach (var loaded in _loaded.Values)
            loaded.Asset = null;

        // Or the holes that music leaves on the heap would stay, 20 MB of them.
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        GC.Collect();
        GC.WaitForPendingFinalizers();
        foreach (var (key, loaded) in _loaded.ToArray())
        {
            loaded.Asset = loaded.Trace.Target;
            if (loaded.Asset is null)
                _loaded.Remove(key);
        }

        Unloaded?.Invoke();
    }

    private T? FindElsewhere<T>(string path) where T : class =>
        _sources.OfType<Func<string, T?>>().Select(find => find(path)).FirstOrDefault(found => found is not null);

    private T? Read<T>(string path) where T : class
    {
        if (!_kinds.TryGetValue(typeof(T), out var kind) || FindFile(kind, path) is not { } file)
            return null;
        var asset = new AssetFile(path, file);
        RefuseCycle(typeof(T), asset);
        _reading.Add((typeof(T), asset));
        try
        {
            return ((Func<AssetFile, T>)kind.Read)(asset);
        }
        catch (Exception exception)
        {
            throw _failures[(typeof(T), path)] =
                exception as AssetException ?? new AssetException(path, exception.Message, exception);
        }
        finally
        {
            _reading.RemoveAt(_reading.Count - 1);
        }
    }

    /// <summary>Compares full paths, since "../" gives one file many asset paths.</summary>
    private void RefuseCycle(Type kind, AssetFile file)
    {
        var first = _reading.FindIndex(open => open.Kind == kind && open.File.FullPath == file.FullPath);
        if (first < 0)
            return;
        string[] cycle = [.. _reading.Skip(first).Select(open => open.File.Path)];
        throw new AssetException(cycle[0], $"it uses itself: {string.Join(" > ", cycle)} > {cycle[0]}");
    }

    private string? FindFile(Kind kind, string path)
    {
        foreach (var folder in _folders)
        {
            var file = Path.GetFullPath(Path.Combine(folder, path));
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
