using Hexbond.Engine.UI.Windows;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Lobby;

/// <summary>A panel that is given its view model from outside.</summary>
public class UIViewBase : UIView
{
    public virtual void Init(OptionBase? viewModel) { }

    public virtual void RefreshData(OptionBase? viewModel) { }

    /// <exception cref="InvalidCastException">It is another kind of view model.</exception>
    public static T? GetViewModel<T>(OptionBase? viewModel) where T : OptionBase => (T?)viewModel;
}
