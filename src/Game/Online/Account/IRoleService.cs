using Hexbond.Protocol.PbCommon;
using Hexbond.Protocol.Web;

namespace Hexbond.Game.Online.Account;

/// <summary>
/// The player's account. A web reply whose code is not 0 changes nothing, and is the caller's to show.
/// </summary>
public interface IRoleService
{
    /// <summary>The client whose player this is.</summary>
    GameEntry GameEntry { get; }

    /// <summary>How far the player has come in the tutorial.</summary>
    int GuideStep { get; set; }

    /// <summary>Logs in on the room server; a link that has ended is built anew first.</summary>
    /// <param name="action">Runs on the main thread, and only when the login is accepted.</param>
    /// <returns>The reply. When none comes, one whose error says so in a sentence for the player.</returns>
    Task<LoginResponse> Login(
        long userId, string token, string version, int reconnectFrameId, Action<LoginResponse>? action = null);

    /// <summary>Signs in as the player of this device.</summary>
    Task<AuthResponse> SignIn(string openId);

    /// <summary>Signs in with an account number, and registers it if it is new.</summary>
    Task<AuthResponse> SignUp(string username, string password);

    Task<RequestResult> SendGuideStep(bool isGuided, int step);

    /// <summary>Collects today's sign-in reward.</summary>
    /// <param name="callback">Runs only on success.</param>
    Task<SignInResponse> CheckIn(Action<SignInResponse>? callback = null);

    Task<UserInfoResponse> DownLoadUserInfo();

    Task<UserInfoResponse> SendAutoSkill(bool autoSkill);

    Task<SignInInfoResponse> GetCheckInInfo();

    long GetUserID();

    /// <summary>The reply to the last login that the room server accepted.</summary>
    LoginResponse? GetData();
}
