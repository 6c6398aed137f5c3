using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Engine.UI.PointerInput;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Screens.Frontend.SignIn;

/// <summary>A card for each day's gift. A click beside the panel closes it.</summary>
public sealed class SignInWindow : AppWindow<SignInViewModel>
{
    [Child]
    public Image BG { get; set; } = null!;

    [Child("Card")]
    public List<SignInCardView> Views { get; set; } = [];

    public void FreshWindow()
    {
        for (var day = 0; day < Views.Count; day++)
            Views[day].Init(ViewModel.StateOf(day));
    }

    protected override void Bind(SignInViewModel model) => Bindings.Handle(model.FreshWindow, FreshWindow);

    protected override void OnStart()
    {
        CloseOnTap();

        // A click goes up to the first who listens; one on the panel must not reach the window.
        BG.AddCustomEventListener(PointerEventKind.Click, isReset: true, _ => { });
        FreshWindow();
    }
}
