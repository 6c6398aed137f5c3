using Hexbond.Game.Match;
using Hexbond.Game.Screens.Battle;
using Hexbond.Protocol;

namespace Hexbond.Game.Screens;

/// <summary>What the screens call the players of a match.</summary>
internal static class PlayerNames
{
    /// <summary>A person goes by the user id; the bot and the tutorial's opponent have names.</summary>
    public static string PlayerName(this GameEntry gameEntry, long uid) => uid switch
    {
        Bot.Uid => gameEntry.Language.LOC_TEXT("Network.Bot"),
        GameData.ComputerUid => gameEntry.Language.LOC_TEXT("new28"),
        _ => uid.ToText(),
    };
}
