namespace Hexbond.Protocol.Web;

public sealed class UserInfo
{
    public Rich rich { get; set; } = new();
}
