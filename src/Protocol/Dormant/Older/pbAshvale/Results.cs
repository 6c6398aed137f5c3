namespace Hexbond.Protocol.Dormant.Older.pbAshvale;

public sealed class GameResultNotify : BattleMessage<GameResultNotify, GameResultNotify.Builder>
{
    public const int WinnerFieldNumber = 1;

    private GameResultNotify() { }

    public bool HasWinner => Has(WinnerFieldNumber);
    public long Winner => Get<long>(WinnerFieldNumber);

    public sealed class Builder : GeneratedBuilder<GameResultNotify, Builder>
    {
        public Builder() { }
        public Builder(GameResultNotify cloneFrom) => Share(cloneFrom);

        public bool HasWinner => Result.HasWinner;
        public long Winner { get => Result.Winner; set => SetWinner(value); }
        public Builder SetWinner(long value) => Set(WinnerFieldNumber, value);
        public Builder ClearWinner() => Clear(WinnerFieldNumber);
    }
}

public sealed class onGameResultNotify : BattleMessage<onGameResultNotify, onGameResultNotify.Builder>
{
    public const int WinnerFieldNumber = 1;

    private onGameResultNotify() { }

    public bool HasWinner => Has(WinnerFieldNumber);
    public long Winner => Get<long>(WinnerFieldNumber);

    public sealed class Builder : GeneratedBuilder<onGameResultNotify, Builder>
    {
        public Builder() { }
        public Builder(onGameResultNotify cloneFrom) => Share(cloneFrom);

        public bool HasWinner => Result.HasWinner;
        public long Winner { get => Result.Winner; set => SetWinner(value); }
        public Builder SetWinner(long value) => Set(WinnerFieldNumber, value);
        public Builder ClearWinner() => Clear(WinnerFieldNumber);
    }
}
