namespace Hexbond.Protocol.Web;

public sealed class UserInfoResponse : RequestResult
{
    public UserInfo? data { get; set; }
}
