namespace Hexbond.Protocol.Dormant.Older.pbCommon;

public sealed class ProgressRequest : RoomMessage<ProgressRequest, ProgressRequest.Builder>
{
    public const int UidFieldNumber = 1;
    public const int ProgressFieldNumber = 2;

    private ProgressRequest() { }

    public bool HasUid => Has(UidFieldNumber);
    public long Uid => Get<long>(UidFieldNumber);
    public bool HasProgress => Has(ProgressFieldNumber);
    public float Progress => Get<float>(ProgressFieldNumber);

    public sealed class Builder : GeneratedBuilder<ProgressRequest, Builder>
    {
        public Builder() { }
        public Builder(ProgressRequest cloneFrom) => Share(cloneFrom);

        public bool HasUid => Result.HasUid;
        public long Uid { get => Result.Uid; set => SetUid(value); }
        public Builder SetUid(long value) => Set(UidFieldNumber, value);
        public Builder ClearUid() => Clear(UidFieldNumber);

        public bool HasProgress => Result.HasProgress;
        public float Progress { get => Result.Progress; set => SetProgress(value); }
        public Builder SetProgress(float value) => Set(ProgressFieldNumber, value);
        public Builder ClearProgress() => Clear(ProgressFieldNumber);
    }
}

public sealed class ProgressResponse : RoomResponse<ProgressResponse, ProgressResponse.Builder>
{
    private ProgressResponse() { }

    public sealed class Builder : RoomResponseBuilder<ProgressResponse, Builder>
    {
        public Builder() { }
        public Builder(ProgressResponse cloneFrom) => Share(cloneFrom);
    }
}

public sealed class onProgressNotify : RoomMessage<onProgressNotify, onProgressNotify.Builder>
{
    public const int UidsFieldNumber = 1;
    public const int ProgressFieldNumber = 2;

    private onProgressNotify() { }

    public IList<long> UidsList => List<long>(UidsFieldNumber).AsReadOnly();
    public int UidsCount => List<long>(UidsFieldNumber).Count;
    public long GetUids(int index) => List<long>(UidsFieldNumber)[index];
    public IList<float> ProgressList => List<float>(ProgressFieldNumber).AsReadOnly();
    public int ProgressCount => List<float>(ProgressFieldNumber).Count;
    public float GetProgress(int index) => List<float>(ProgressFieldNumber)[index];

    public sealed class Builder : GeneratedBuilder<onProgressNotify, Builder>
    {
        public Builder() { }
        public Builder(onProgressNotify cloneFrom) => Share(cloneFrom);

        public FreezableList<long> UidsList => List<long>(UidsFieldNumber);
        public int UidsCount => Result.UidsCount;
        public long GetUids(int index) => Result.GetUids(index);
        public Builder SetUids(int index, long value) => Set(UidsFieldNumber, index, value);
        public Builder AddUids(long value) => Add(UidsFieldNumber, value);
        public Builder AddRangeUids(IEnumerable<long> values) => AddRange(UidsFieldNumber, values);
        public Builder ClearUids() => Clear(UidsFieldNumber);

        public FreezableList<float> ProgressList => List<float>(ProgressFieldNumber);
        public int ProgressCount => Result.ProgressCount;
        public float GetProgress(int index) => Result.GetProgress(index);
        public Builder SetProgress(int index, float value) => Set(ProgressFieldNumber, index, value);
        public Builder AddProgress(float value) => Add(ProgressFieldNumber, value);
        public Builder AddRangeProgress(IEnumerable<float> values) => AddRange(ProgressFieldNumber, values);
        public Builder ClearProgress() => Clear(ProgressFieldNumber);
    }
}

public sealed class ReadyRequest : RoomMessage<ReadyRequest, ReadyRequest.Builder>
{
    private ReadyRequest() { }

    public sealed class Builder : GeneratedBuilder<ReadyRequest, Builder>
    {
        public Builder() { }
        public Builder(ReadyRequest cloneFrom) => Share(cloneFrom);
    }
}

public sealed class ReadyResponse : RoomResponse<ReadyResponse, ReadyResponse.Builder>
{
    private ReadyResponse() { }

    public sealed class Builder : RoomResponseBuilder<ReadyResponse, Builder>
    {
        public Builder() { }
        public Builder(ReadyResponse cloneFrom) => Share(cloneFrom);
    }
}

public sealed class onStartGameNotify : RoomMessage<onStartGameNotify, onStartGameNotify.Builder>
{
    private onStartGameNotify() { }

    public sealed class Builder : GeneratedBuilder<onStartGameNotify, Builder>
    {
        public Builder() { }
        public Builder(onStartGameNotify cloneFrom) => Share(cloneFrom);
    }
}
