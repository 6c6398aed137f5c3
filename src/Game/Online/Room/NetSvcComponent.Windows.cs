using Hexbond.Game.App.Windows;
using Hexbond.Game.Match;

namespace Hexbond.Game.Online.Room;

// What the player sees while the room service waits: the busy circle, and the loading of an online battle.
public sealed partial class NetSvcComponent
{
    /// <summary>Seconds from the login until the menu is open, and the last match's result has come.</summary>
    private const double MenuDelay = 1;

    /// <summary>Tells of the match that was missed, if the player has yet to answer it.</summary>
    private AlertDialog? _missedEnd;

    private IRoomScreens RoomScreens => GameEntry.Services.Resolve<IRoomScreens>();

    /// <inheritdoc cref="IRoomScreens.ShowLoadingCircle"/>
    public Task ShowLoadingCircle() => RoomScreens.ShowLoadingCircle();

    public void CloseLoadingCircle() => RoomScreens.CloseLoadingCircle();

    /// <summary>The match calls it when it starts, through <c>IMatchListener</c>.</summary>
    public void CloseLoadingWindow() => RoomScreens.CloseLoadingWindow();

    /// <summary>The server has taken the player back into a match, and has never pushed its room.</summary>
    private void GiveRoomUp()
    {
        RequestLeaveRoom();
        Toast.ShowError(GameEntry, "Your match can't be found.");
        GameEntry.Forget(RoomScreens.OpenMainMenu());
    }

    /// <summary>
    /// The player's match has ended without him. A server that still knows how tells it right after the login.
    /// </summary>
    private async Task TellMissedEnd()
    {
        _winner = null;
        await Host.Routines.Delay(MenuDelay);
        var sentence = _winner switch
        {
            null => "Your match ended while you were away.",
            0 => "Your match ended while you were away. Nobody won.",
            { } winner when winner == GameEntry.Role.GetUserID() => "Your match ended while you were away. You won!",
            _ => "Your match ended while you were away. You lost.",
        };
        if (BattleState == BattleStateEnum.Match)
            _missedEnd = await AlertDialog.ShowMessage(
                GameEntry, sentence, "", "OK", "", "", UIComponent.PROGRESSGroup, canceledOnTouchOutside: false, null);
    }

    private async Task Loading(GameData data)
    {
        await _clearing;
        if (data != _gameData)
            return; // another room has been pushed meanwhile, or the link is lost
        InitRandomSeed();
        await RoomScreens.OpenLoading(data);
        CloseLoadingCircle();
    }
}
