using System.Globalization;
using Hexbond.Engine.Logging;
using Hexbond.Game.App.Utilities;
using Hexbond.Simulation.Lockstep;

namespace Hexbond.Game.Diagnostics;

/// <summary>
/// Named probes that time a piece of work and watch the managed heap meanwhile. Each leaves one report in the log.
/// Main thread only.
/// </summary>
public sealed class HookUtils(Log log, DataPaths paths, TimeProvider clock) : ISystemProbe
{
    private const string Rule = "------------------------------------------------------------";

    private readonly Dictionary<string, HookData> _running = [];
    private readonly List<Monitoring> _rows = [];

    /// <summary>While true, each probe that ends is kept as a row. Setting it to false saves the rows.</summary>
    public bool IsMonitoring
    {
        get;
        set
        {
            field = value;
            if (!value)
                Save(_rows);
        }
    }

    public Func<HeapSize> ReadHeap { get; init; } = HeapSize.Read;

    /// <summary>A probe that is running already keeps its first start.</summary>
    public void Begin(string key)
    {
        if (_running.ContainsKey(key))
            return;
        var start = TypedPool.Acquire<HookData>();
        (start.Heap, start.Timestamp) = (ReadHeap(), clock.GetTimestamp());
        _running.Add(key, start);
    }

    /// <param name="timeThreshold">Milliseconds from which the headline is red.</param>
    /// <param name="heapThreshold">Has no effect: any growth of the heap is red.</param>
    public void End(string key, float timeThreshold = 25, int heapThreshold = 500)
    {
        if (!_running.Remove(key, out var start))
            return;
        var elapsed = (float)clock.GetElapsedTime(start.Timestamp).TotalMilliseconds;
        var heap = ReadHeap();
        if (IsMonitoring)
            _rows.Add(new Monitoring(key, elapsed, SizeText(heap.Used - start.Heap.Used)));
        var milliseconds = elapsed.ToString("F2", CultureInfo.InvariantCulture);
        log.Info(
            $"{ColorTag(elapsed >= timeThreshold)} {key} > [{milliseconds} ms] - 执行完成... </color>\n{Rule}\n"
            + $"代码堆内存 - {Change(start.Heap.Used, heap.Used)}\n"
            + $"总代码堆内存 - {Change(start.Heap.Reserved, heap.Reserved)}\n{Rule}\n");
        TypedPool.Release(start);
    }

    /// <summary>Writes rows of name, size and milliseconds to a new CSV file.</summary>
    public void Save(IEnumerable<Monitoring> informationList) => File.WriteAllText(
        paths.TimestampedFile("Brindle", prefix: "", ".csv"),
        string.Concat(informationList.Select(row =>
            $"{CsvCell(row.Name)},{CsvCell(row.Size)},{row.Time.ToString(CultureInfo.InvariantCulture)}\n")),
        DataPaths.TextEncoding);

    void ISystemProbe.End(string key, int milliseconds, int heap) => End(key, milliseconds, heap);

    private static string Change(long before, long now) =>
        $"[{SizeText(before)} , {SizeText(now)} , {ColorTag(now > before)}{SizeText(now - before)}</color>]";

    private static string ColorTag(bool isBad) => isBad ? "<color=red>" : "<color=green>";

    private static string SizeText(long bytes) => Utility.Text.GetByteLengthString(bytes);

    private static string CsvCell(string text) =>
        text.AsSpan().ContainsAny(",\"\r\n") ? $"\"{text.Replace("\"", "\"\"")}\"" : text;

    /// <summary>How things stood when a probe began.</summary>
    private sealed class HookData : IPoolItem
    {
        public HeapSize Heap;
        public long Timestamp;

        public void Clear() => (Heap, Timestamp) = (default, 0);
    }
}

/// <summary>One ended probe: its key, its milliseconds, and by how much the heap in use changed.</summary>
public sealed class Monitoring(string name, float time, string size) : IPoolItem
{
    public string Name { get; private set; } = name;
    public float Time { get; private set; } = time;
    public string Size { get; private set; } = size;

    public void Clear() => (Name, Time, Size) = ("", 0, "");
}

/// <summary>The managed heap of the whole process, in bytes.</summary>
public readonly record struct HeapSize(long Used, long Reserved)
{
    public static HeapSize Read()
    {
        // The runtime tells what was committed at the last collection, and nothing before the first.
        var used = GC.GetTotalMemory(forceFullCollection: false);
        return new HeapSize(used, Math.Max(used, GC.GetGCMemoryInfo().TotalCommittedBytes));
    }
}
