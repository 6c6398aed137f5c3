using CommunityToolkit.Mvvm.ComponentModel;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Lobby;

/// <summary>The player's energy and two currencies.</summary>
public sealed partial class MoneyData(GameEntry gameEntry) : OptionBase(gameEntry)
{
    [ObservableProperty]
    public partial int Energy { get; set; }

    [ObservableProperty]
    public partial int MaxEnergy { get; set; }

    [ObservableProperty]
    public partial long Coin { get; set; }

    [ObservableProperty]
    public partial long Diamond { get; set; }

    public void SetCoin(long coin) => Coin = coin;

    public void SetDiamond(long diamond) => Diamond = diamond;

    public void AddCoin(long coin) => Coin += coin;

    public void AddDiamond(long diamond) => Diamond += diamond;

    public void AddEnergy(int energy) => Energy = (int)Math.Clamp((long)Energy + energy, 0, MaxEnergy);
}
