using Hexbond.Engine.UI.Windows;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Indicators;

/// <summary>A window without a view model that lives for as long as an <see cref="Indicator"/> holds it.</summary>
public abstract class IndicatorWindow : AppWindow
{
    internal int Holders { get; set; }
}

/// <summary>The spinner. While it is on top, no other window of its group appears.</summary>
public sealed class LoadingTipWindow : IndicatorWindow
{
    protected override void OnCreate(IBundle? bundle) => WindowType = WindowType.PROGRESS;
}

/// <summary>Hides everything.</summary>
public sealed class BlackScreenWindow : IndicatorWindow;
