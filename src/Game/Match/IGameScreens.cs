using Hexbond.Simulation.Battle.Match;

namespace Hexbond.Game.Match;

/// <summary>What a game has the player see. The screens stand above it, so they come as this service.</summary>
public interface IGameScreens
{
    /// <summary>Opens, fills and closes the screens of one match.</summary>
    IMatchListener CreateMatchScreens();

    /// <summary>Opens the loading window, which takes the player out of this game.</summary>
    Task OpenWayBack(GameData data);
}
