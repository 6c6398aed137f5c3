namespace Hexbond.Protocol.Web;

public sealed class SignInResponse : RequestResult
{
    public SignInData? data { get; set; }
}
