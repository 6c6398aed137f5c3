using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Lobby;

/// <summary>The bar that shows a <see cref="MoneyData"/>.</summary>
public sealed class MoneyView : UIViewBase
{
    [Child]
    public Text EnergyText { get; set; } = null!;

    [Child]
    public Text CoinText { get; set; } = null!;

    [Child]
    public Text DiamondText { get; set; } = null!;

    public override void Init(OptionBase? viewModel)
    {
        Bindings.Dispose();
        if (GetViewModel<MoneyData>(viewModel) is not { } money)
            return;
        Bindings.Show(money, m => $"{m.Energy} / {m.MaxEnergy}", text => EnergyText.Content = text);
        Bindings.Show(money, m => $"{m.Coin}", text => CoinText.Content = text);
        Bindings.Show(money, m => $"{m.Diamond}", text => DiamondText.Content = text);
    }
}
