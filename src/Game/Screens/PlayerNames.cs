using Hexbond.Game.App;
using Hexbond.Game.Screens.Battle;
using Hexbond.Protocol;

namespace Hexbond.Game.Screens;

/// <summary>What the screens call the players of an online match.</summary>
internal static class PlayerNames
{
    /// <summary>A person goes by the user id, and the bot says that it is one.</summary>
    public static string PlayerName(this GameEntry gameEntry, long uid) =>
        uid == Bot.Uid ? gameEntry.Language.LOC_TEXT("Network.Bot") : uid.ToText();
}
