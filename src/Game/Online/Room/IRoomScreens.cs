using Hexbond.Game.Match;

namespace Hexbond.Game.Online.Room;

/// <summary>What the room link has the player see. The screens stand above it, so they come as this service.</summary>
public interface IRoomScreens
{
    /// <summary>Whether the loading window is at work, whichever way it leads.</summary>
    bool IsLoading { get; }

    /// <summary>Opens the busy circle, in place of one that is open.</summary>
    Task ShowLoadingCircle();

    void CloseLoadingCircle();

    /// <summary>Opens the loading window, which takes the player into this match.</summary>
    Task OpenLoading(GameData data);

    /// <summary>How far each player has loaded, from 0 to 100.</summary>
    void ShowLoadProgress(IList<long> uids, IList<float> progresses);

    void CloseLoadingWindow();

    Task OpenMainMenu();
}
