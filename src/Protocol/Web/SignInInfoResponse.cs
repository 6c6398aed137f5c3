namespace Hexbond.Protocol.Web;

public sealed class SignInInfoResponse : RequestResult
{
    public SignInInfo? data { get; set; }
}
