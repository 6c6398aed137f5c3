namespace Hexbond.Protocol.Web;

public sealed class SignInData
{
    public SignInInfo sign_info { get; set; } = new();
    public int buff { get; set; }
}
