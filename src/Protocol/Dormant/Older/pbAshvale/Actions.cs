namespace Hexbond.Protocol.Dormant.Older.pbAshvale;

public sealed class AutoSkill : BattleMessage<AutoSkill, AutoSkill.Builder>
{
    public const int AutoSkill_FieldNumber = 1;

    private AutoSkill() { }

    public bool HasAutoSkill_ => Has(AutoSkill_FieldNumber);
    public bool AutoSkill_ => Get<bool>(AutoSkill_FieldNumber);

    public sealed class Builder : GeneratedBuilder<AutoSkill, Builder>
    {
        public Builder() { }
        public Builder(AutoSkill cloneFrom) => Share(cloneFrom);

        public bool HasAutoSkill_ => Result.HasAutoSkill_;
        public bool AutoSkill_ { get => Result.AutoSkill_; set => SetAutoSkill_(value); }
        public Builder SetAutoSkill_(bool value) => Set(AutoSkill_FieldNumber, value);
        public Builder ClearAutoSkill_() => Clear(AutoSkill_FieldNumber);
    }
}

public sealed class SwitchPos : BattleMessage<SwitchPos, SwitchPos.Builder>
{
    public const int PosIndex1FieldNumber = 1;
    public const int PosIndex2FieldNumber = 2;

    private SwitchPos() { }

    public bool HasPosIndex1 => Has(PosIndex1FieldNumber);
    public int PosIndex1 => Get<int>(PosIndex1FieldNumber);
    public bool HasPosIndex2 => Has(PosIndex2FieldNumber);
    public int PosIndex2 => Get<int>(PosIndex2FieldNumber);

    public sealed class Builder : GeneratedBuilder<SwitchPos, Builder>
    {
        public Builder() { }
        public Builder(SwitchPos cloneFrom) => Share(cloneFrom);

        public bool HasPosIndex1 => Result.HasPosIndex1;
        public int PosIndex1 { get => Result.PosIndex1; set => SetPosIndex1(value); }
        public Builder SetPosIndex1(int value) => Set(PosIndex1FieldNumber, value);
        public Builder ClearPosIndex1() => Clear(PosIndex1FieldNumber);

        public bool HasPosIndex2 => Result.HasPosIndex2;
        public int PosIndex2 { get => Result.PosIndex2; set => SetPosIndex2(value); }
        public Builder SetPosIndex2(int value) => Set(PosIndex2FieldNumber, value);
        public Builder ClearPosIndex2() => Clear(PosIndex2FieldNumber);
    }
}

public sealed class SelectReady : BattleMessage<SelectReady, SelectReady.Builder>
{
    public const int ReadyFieldNumber = 1;
    public const int HerosIDFieldNumber = 2;

    private SelectReady() { }

    public bool HasReady => Has(ReadyFieldNumber);
    public bool Ready => Get<bool>(ReadyFieldNumber);
    public IList<long> HerosIDList => List<long>(HerosIDFieldNumber).AsReadOnly();
    public int HerosIDCount => List<long>(HerosIDFieldNumber).Count;
    public long GetHerosID(int index) => List<long>(HerosIDFieldNumber)[index];

    public sealed class Builder : GeneratedBuilder<SelectReady, Builder>
    {
        public Builder() { }
        public Builder(SelectReady cloneFrom) => Share(cloneFrom);

        public bool HasReady => Result.HasReady;
        public bool Ready { get => Result.Ready; set => SetReady(value); }
        public Builder SetReady(bool value) => Set(ReadyFieldNumber, value);
        public Builder ClearReady() => Clear(ReadyFieldNumber);

        public FreezableList<long> HerosIDList => List<long>(HerosIDFieldNumber);
        public int HerosIDCount => Result.HerosIDCount;
        public long GetHerosID(int index) => Result.GetHerosID(index);
        public Builder SetHerosID(int index, long value) => Set(HerosIDFieldNumber, index, value);
        public Builder AddHerosID(long value) => Add(HerosIDFieldNumber, value);
        public Builder AddRangeHerosID(IEnumerable<long> values) => AddRange(HerosIDFieldNumber, values);
        public Builder ClearHerosID() => Clear(HerosIDFieldNumber);
    }
}

public sealed class ReleaseSkill : BattleMessage<ReleaseSkill, ReleaseSkill.Builder>
{
    public const int EntityIDFieldNumber = 1;

    private ReleaseSkill() { }

    public bool HasEntityID => Has(EntityIDFieldNumber);
    public int EntityID => Get<int>(EntityIDFieldNumber);

    public sealed class Builder : GeneratedBuilder<ReleaseSkill, Builder>
    {
        public Builder() { }
        public Builder(ReleaseSkill cloneFrom) => Share(cloneFrom);

        public bool HasEntityID => Result.HasEntityID;
        public int EntityID { get => Result.EntityID; set => SetEntityID(value); }
        public Builder SetEntityID(int value) => Set(EntityIDFieldNumber, value);
        public Builder ClearEntityID() => Clear(EntityIDFieldNumber);
    }
}
