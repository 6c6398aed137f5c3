namespace Hexbond.Protocol.Dormant.Older.pbCommon;

public sealed class LoginRequest : RoomMessage<LoginRequest, LoginRequest.Builder>
{
    public const int UidFieldNumber = 1;
    public const int TokenFieldNumber = 2;
    public const int VersionFieldNumber = 3;

    private LoginRequest() { }

    public bool HasUid => Has(UidFieldNumber);
    public long Uid => Get<long>(UidFieldNumber);
    public bool HasToken => Has(TokenFieldNumber);
    public string Token => Get<string>(TokenFieldNumber);
    public bool HasVersion => Has(VersionFieldNumber);
    public string Version => Get<string>(VersionFieldNumber);

    public sealed class Builder : GeneratedBuilder<LoginRequest, Builder>
    {
        public Builder() { }
        public Builder(LoginRequest cloneFrom) => Share(cloneFrom);

        public bool HasUid => Result.HasUid;
        public long Uid { get => Result.Uid; set => SetUid(value); }
        public Builder SetUid(long value) => Set(UidFieldNumber, value);
        public Builder ClearUid() => Clear(UidFieldNumber);

        public bool HasToken => Result.HasToken;
        public string Token { get => Result.Token; set => SetToken(value); }
        public Builder SetToken(string value) => Set(TokenFieldNumber, value);
        public Builder ClearToken() => Clear(TokenFieldNumber);

        public bool HasVersion => Result.HasVersion;
        public string Version { get => Result.Version; set => SetVersion(value); }
        public Builder SetVersion(string value) => Set(VersionFieldNumber, value);
        public Builder ClearVersion() => Clear(VersionFieldNumber);
    }
}

public sealed class LoginResponse : RoomResponse<LoginResponse, LoginResponse.Builder>
{
    private LoginResponse() { }

    public sealed class Builder : RoomResponseBuilder<LoginResponse, Builder>
    {
        public Builder() { }
        public Builder(LoginResponse cloneFrom) => Share(cloneFrom);
    }
}

public sealed class onForceOfflineNotify : RoomMessage<onForceOfflineNotify, onForceOfflineNotify.Builder>
{
    public const int UidFieldNumber = 1;
    public const int ReasonFieldNumber = 2;

    private onForceOfflineNotify() { }

    public bool HasUid => Has(UidFieldNumber);
    public long Uid => Get<long>(UidFieldNumber);
    public bool HasReason => Has(ReasonFieldNumber);
    public string Reason => Get<string>(ReasonFieldNumber);

    public sealed class Builder : GeneratedBuilder<onForceOfflineNotify, Builder>
    {
        public Builder() { }
        public Builder(onForceOfflineNotify cloneFrom) => Share(cloneFrom);

        public bool HasUid => Result.HasUid;
        public long Uid { get => Result.Uid; set => SetUid(value); }
        public Builder SetUid(long value) => Set(UidFieldNumber, value);
        public Builder ClearUid() => Clear(UidFieldNumber);

        public bool HasReason => Result.HasReason;
        public string Reason { get => Result.Reason; set => SetReason(value); }
        public Builder SetReason(string value) => Set(ReasonFieldNumber, value);
        public Builder ClearReason() => Clear(ReasonFieldNumber);
    }
}
