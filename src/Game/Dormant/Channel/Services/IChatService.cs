using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Channel.Services;

/// <summary>
/// Chat, friends and other players' profiles. A refusal shows as a toast; nothing else comes of a reply.
/// </summary>
public interface IChatService
{
    void SendGlobalMsg(string msg);

    void SendPrivateMsg(string msg, long toUid, int msgType, string extras);

    void SendFriendOpt(long toUid, int op);

    void GetPlayerInfo(long uid);

    void GetOnlineInfo(long uid);

    /// <summary>Asks for one page of what was said with a player.</summary>
    void GetPrivateChatRecord(long uid, int pIndex, int pSize);

    void GetPrivateChatFriends();

    ChatViewModel GetChatData();
}

/// <summary>What a chat window would show.</summary>
public sealed class ChatViewModel(GameEntry gameEntry, long selfUid) : OptionBase(gameEntry)
{
    public long SelfUid => selfUid;
}
