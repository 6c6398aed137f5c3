using Hexbond.Game.Dormant.Helpers;

namespace Hexbond.Game.Dormant.Downloads;

/// <summary>How far a download has come, and how fast it goes over the last second or two.</summary>
public sealed class Progress
{
    private const int SampleMs = 1000;

    private readonly TimeProvider? _clock;
    private (long Time, long Size) _newer;
    private (long Time, long Size) _older;
    private float _bytesPerSecond;

    public Progress(long totalSize = 0, long completedSize = 0, TimeProvider? clock = null)
    {
        _clock = clock;
        _newer = _older = (TimeHelper.ClientNow(clock), completedSize);
        (TotalSize, CompletedSize) = (totalSize, completedSize);
    }

    public long TotalSize { get; set; }
    public int TotalCount { get; set; }
    public int CompletedCount { get; set; }

    public long CompletedSize
    {
        get;
        set
        {
            field = value;
            UpdateSpeed();
        }
    }

    /// <summary>From 0 to 1; 0 while the size is unknown.</summary>
    public float Value => TotalSize < 1 ? 0 : CompletedSize / (float)TotalSize;

    public float GetTotalSize(SizeUnit unit = SizeUnit.BYTE) => In(unit, TotalSize);

    public float GetCompletedSize(SizeUnit unit = SizeUnit.BYTE) => In(unit, CompletedSize);

    /// <summary>A second.</summary>
    public float GetSpeed(SizeUnit unit = SizeUnit.BYTE) => In(unit, _bytesPerSecond);

    private static float In(SizeUnit unit, float bytes) => bytes / (1 << 10 * (int)unit);

    private void UpdateSpeed()
    {
        var now = TimeHelper.ClientNow(_clock);
        if (now - _newer.Time >= SampleMs)
            (_older, _newer) = (_newer, (now, CompletedSize));
        _bytesPerSecond = now > _older.Time ? (CompletedSize - _older.Size) * 1000f / (now - _older.Time) : 0;
    }
}

public enum SizeUnit
{
    BYTE,
    KB,
    MB,
    GB,
}
