namespace Hexbond.Protocol.Web;

public sealed class AuthResponse : RequestResult
{
    public AuthData? data { get; set; }
}
