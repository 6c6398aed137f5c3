namespace Hexbond.Protocol.Dormant.Older.pbCommon;

public sealed class MatchRequest : RoomMessage<MatchRequest, MatchRequest.Builder>
{
    public const int GameTypeFieldNumber = 1;
    public const int MaxPlayerCountFieldNumber = 2;

    private MatchRequest() { }

    public bool HasGameType => Has(GameTypeFieldNumber);
    public gameType GameType => Get<gameType>(GameTypeFieldNumber);
    public bool HasMaxPlayerCount => Has(MaxPlayerCountFieldNumber);
    public uint MaxPlayerCount => Get<uint>(MaxPlayerCountFieldNumber);

    public sealed class Builder : GeneratedBuilder<MatchRequest, Builder>
    {
        public Builder() { }
        public Builder(MatchRequest cloneFrom) => Share(cloneFrom);

        public bool HasGameType => Result.HasGameType;
        public gameType GameType { get => Result.GameType; set => SetGameType(value); }
        public Builder SetGameType(gameType value) => Set(GameTypeFieldNumber, value);
        public Builder ClearGameType() => Clear(GameTypeFieldNumber);

        public bool HasMaxPlayerCount => Result.HasMaxPlayerCount;
        public uint MaxPlayerCount { get => Result.MaxPlayerCount; set => SetMaxPlayerCount(value); }
        public Builder SetMaxPlayerCount(uint value) => Set(MaxPlayerCountFieldNumber, value);
        public Builder ClearMaxPlayerCount() => Clear(MaxPlayerCountFieldNumber);
    }
}

public sealed class MatchResponse : RoomResponse<MatchResponse, MatchResponse.Builder>
{
    private MatchResponse() { }

    public sealed class Builder : RoomResponseBuilder<MatchResponse, Builder>
    {
        public Builder() { }
        public Builder(MatchResponse cloneFrom) => Share(cloneFrom);
    }
}

public sealed class MatchCancelRequest : RoomMessage<MatchCancelRequest, MatchCancelRequest.Builder>
{
    public const int GameTypeFieldNumber = 1;

    private MatchCancelRequest() { }

    public bool HasGameType => Has(GameTypeFieldNumber);
    public gameType GameType => Get<gameType>(GameTypeFieldNumber);

    public sealed class Builder : GeneratedBuilder<MatchCancelRequest, Builder>
    {
        public Builder() { }
        public Builder(MatchCancelRequest cloneFrom) => Share(cloneFrom);

        public bool HasGameType => Result.HasGameType;
        public gameType GameType { get => Result.GameType; set => SetGameType(value); }
        public Builder SetGameType(gameType value) => Set(GameTypeFieldNumber, value);
        public Builder ClearGameType() => Clear(GameTypeFieldNumber);
    }
}

public sealed class MatchCancelResponse : RoomResponse<MatchCancelResponse, MatchCancelResponse.Builder>
{
    private MatchCancelResponse() { }

    public sealed class Builder : RoomResponseBuilder<MatchCancelResponse, Builder>
    {
        public Builder() { }
        public Builder(MatchCancelResponse cloneFrom) => Share(cloneFrom);
    }
}
