namespace Hexbond.Protocol.Dormant.Older.pbCommon;

public sealed class StepRequest : RoomMessage<StepRequest, StepRequest.Builder>
{
    public const int SidFieldNumber = 1;

    private StepRequest() { }

    public bool HasSid => Has(SidFieldNumber);
    public int Sid => Get<int>(SidFieldNumber);

    public sealed class Builder : GeneratedBuilder<StepRequest, Builder>
    {
        public Builder() { }
        public Builder(StepRequest cloneFrom) => Share(cloneFrom);

        public bool HasSid => Result.HasSid;
        public int Sid { get => Result.Sid; set => SetSid(value); }
        public Builder SetSid(int value) => Set(SidFieldNumber, value);
        public Builder ClearSid() => Clear(SidFieldNumber);
    }
}

public sealed class StepResponse : RoomResponse<StepResponse, StepResponse.Builder>
{
    private StepResponse() { }

    public sealed class Builder : RoomResponseBuilder<StepResponse, Builder>
    {
        public Builder() { }
        public Builder(StepResponse cloneFrom) => Share(cloneFrom);
    }
}

public sealed class onStepMessage : RoomMessage<onStepMessage, onStepMessage.Builder>
{
    public const int SidFieldNumber = 1;

    private onStepMessage() { }

    public bool HasSid => Has(SidFieldNumber);
    public int Sid => Get<int>(SidFieldNumber);

    public sealed class Builder : GeneratedBuilder<onStepMessage, Builder>
    {
        public Builder() { }
        public Builder(onStepMessage cloneFrom) => Share(cloneFrom);

        public bool HasSid => Result.HasSid;
        public int Sid { get => Result.Sid; set => SetSid(value); }
        public Builder SetSid(int value) => Set(SidFieldNumber, value);
        public Builder ClearSid() => Clear(SidFieldNumber);
    }
}
