using CommunityToolkit.Mvvm.ComponentModel;
using Hexbond.Game.App.Windows;
using Hexbond.Game.Online.Account;

namespace Hexbond.Game.Dormant.Screens.Lobby;

/// <summary>Who the player is, how far he has come, and what he owns.</summary>
public sealed partial class RoleViewModel(GameEntry gameEntry, long userId = 0) : OptionBase(gameEntry)
{
    private const int FlagCount = 64;

    public long UserId => userId;

    [ObservableProperty]
    public partial string Name { get; set; } = "";

    [ObservableProperty]
    public partial int Level { get; set; }

    [ObservableProperty]
    public partial long Exp { get; set; }

    /// <summary>The experience of a full level bar.</summary>
    [ObservableProperty]
    public partial long MaxExp { get; set; }

    [ObservableProperty]
    public partial int Avatar { get; set; }

    public int GuideBits { get; set; }

    /// <summary>64 flags; flag 0 is the least significant bit.</summary>
    public long FlagBit { get; set; }

    public MoneyData MoneyData { get; } = new(gameEntry);

    public void ChangeName(string newName) => Name = newName;

    public void SetLevelAndExp(int level, long exp) => (Level, Exp, MaxExp) = (level, exp, GetMaxExp(level));

    /// <summary>No table has levels for players, so each asks for nothing.</summary>
    public long GetMaxExp(int level) => 0;

    public void UpdateMoneyData(long gold, long diamond) => (MoneyData.Coin, MoneyData.Diamond) = (gold, diamond);

    /// <returns>False when there is no such flag.</returns>
    public bool SetFlagByIndex(int index, bool value)
    {
        if ((uint)index >= FlagCount)
            return false;
        FlagBit = value ? FlagBit | 1L << index : FlagBit & ~(1L << index);
        return true;
    }

    public bool GetFlagByIndex(int index) => (uint)index < FlagCount && (FlagBit & 1L << index) != 0;
}

public static class RoleData
{
    /// <summary>The account's role, which the larger lobby shows. No server sends one.</summary>
    public static RoleViewModel? GetRoleData(this IRoleService account) => null;
}
