using System.Globalization;
using CommunityToolkit.Mvvm.ComponentModel;
using Hexbond.Engine.Binding;
using Hexbond.Game.App;
using Hexbond.Game.App.Windows;
using Hexbond.Game.Online.Web;

namespace Hexbond.Game.Screens.Frontend.SignIn;

/// <summary>The daily sign-ins so far, as the server has told them last. There is one for the whole run.</summary>
public sealed partial class SignInViewModel : OptionBase
{
    /// <summary>How many sign-ins bring a gift.</summary>
    public const int Days = 3;

    public SignInViewModel(GameEntry gameEntry) : base(gameEntry) =>
        gameEntry.Role.SignInsTold += info => (SignInCountAll, SignDate) = (info.sign_count_all, info.sign_date);

    [ObservableProperty]
    public partial int SignInCountAll { get; set; }

    /// <summary>The day of the last sign-in, as "yyyy-MM-dd".</summary>
    [ObservableProperty]
    public partial string SignDate { get; set; } = "";

    public InteractionSignal FreshWindow { get; } = new();

    public bool HasSignedInToday => SignDate == DateTime.Now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public void Fresh() => FreshWindow.Raise();

    public override void Close()
    {
        base.Close();
        GameEntry.UI.FindWindow<RewardSignInWindow>()?.ViewModel.Close();
    }

    /// <param name="day">Counted from 0.</param>
    public SignCardEnum StateOf(int day) =>
        day < SignInCountAll ? SignCardEnum.Get
        : day == SignInCountAll && !HasSignedInToday ? SignCardEnum.Now
        : SignCardEnum.Next;

    /// <summary>
    /// Collects today's gift and brings cards and menu up to date, or tells the player that it failed.
    /// </summary>
    public async Task<bool> CheckIn()
    {
        var known = SignInCountAll;
        var reply = await GameEntry.Role.CheckIn().OrNoAnswer(GameEntry.Host.Log);

        // Where the server's day hasn't begun yet, it gives nothing.
        if (reply.code != Constant.Net.SUCCESS || SignInCountAll == known)
        {
            Toast.ShowError(GameEntry, GameEntry.Language.LOC_TEXT("SignIn.Failed"));
            return false;
        }

        Fresh();
        if (GameEntry.Role.MainMenuViewModel is { } menu)
        {
            GameEntry.Forget(menu.DownLoadUserInfo());
            GameEntry.Forget(menu.DownLoadCheckInInfo());
        }

        return true;
    }
}

/// <summary>The state of one day's card.</summary>
public enum SignCardEnum
{
    /// <summary>Collected.</summary>
    Get = 0,

    /// <summary>To be collected now.</summary>
    Now = 1,

    /// <summary>Still to come.</summary>
    Next = 2,
}
