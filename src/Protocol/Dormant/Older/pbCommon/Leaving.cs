namespace Hexbond.Protocol.Dormant.Older.pbCommon;

public sealed class LeaveRoomRequest : RoomMessage<LeaveRoomRequest, LeaveRoomRequest.Builder>
{
    public const int RoomIdFieldNumber = 1;

    private LeaveRoomRequest() { }

    public bool HasRoomId => Has(RoomIdFieldNumber);
    public ulong RoomId => Get<ulong>(RoomIdFieldNumber);

    public sealed class Builder : GeneratedBuilder<LeaveRoomRequest, Builder>
    {
        public Builder() { }
        public Builder(LeaveRoomRequest cloneFrom) => Share(cloneFrom);

        public bool HasRoomId => Result.HasRoomId;
        public ulong RoomId { get => Result.RoomId; set => SetRoomId(value); }
        public Builder SetRoomId(ulong value) => Set(RoomIdFieldNumber, value);
        public Builder ClearRoomId() => Clear(RoomIdFieldNumber);
    }
}

public sealed class LeaveRoomResponse : RoomResponse<LeaveRoomResponse, LeaveRoomResponse.Builder>
{
    private LeaveRoomResponse() { }

    public sealed class Builder : RoomResponseBuilder<LeaveRoomResponse, Builder>
    {
        public Builder() { }
        public Builder(LeaveRoomResponse cloneFrom) => Share(cloneFrom);
    }
}

public sealed class onLeaveRoomNotify : RoomMessage<onLeaveRoomNotify, onLeaveRoomNotify.Builder>
{
    public const int UidFieldNumber = 1;
    public const int ReasonFieldNumber = 2;
    public const int TypeFieldNumber = 3;
    public const int RoomIdFieldNumber = 4;

    private onLeaveRoomNotify() { }

    public bool HasUid => Has(UidFieldNumber);
    public long Uid => Get<long>(UidFieldNumber);
    public bool HasReason => Has(ReasonFieldNumber);
    public string Reason => Get<string>(ReasonFieldNumber);
    public bool HasType => Has(TypeFieldNumber);
    public int Type => Get<int>(TypeFieldNumber);
    public bool HasRoomId => Has(RoomIdFieldNumber);
    public ulong RoomId => Get<ulong>(RoomIdFieldNumber);

    public sealed class Builder : GeneratedBuilder<onLeaveRoomNotify, Builder>
    {
        public Builder() { }
        public Builder(onLeaveRoomNotify cloneFrom) => Share(cloneFrom);

        public bool HasUid => Result.HasUid;
        public long Uid { get => Result.Uid; set => SetUid(value); }
        public Builder SetUid(long value) => Set(UidFieldNumber, value);
        public Builder ClearUid() => Clear(UidFieldNumber);

        public bool HasReason => Result.HasReason;
        public string Reason { get => Result.Reason; set => SetReason(value); }
        public Builder SetReason(string value) => Set(ReasonFieldNumber, value);
        public Builder ClearReason() => Clear(ReasonFieldNumber);

        public bool HasType => Result.HasType;
        public int Type { get => Result.Type; set => SetType(value); }
        public Builder SetType(int value) => Set(TypeFieldNumber, value);
        public Builder ClearType() => Clear(TypeFieldNumber);

        public bool HasRoomId => Result.HasRoomId;
        public ulong RoomId { get => Result.RoomId; set => SetRoomId(value); }
        public Builder SetRoomId(ulong value) => Set(RoomIdFieldNumber, value);
        public Builder ClearRoomId() => Clear(RoomIdFieldNumber);
    }
}
