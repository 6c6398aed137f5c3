namespace Hexbond.LocalServer.Web;

/// <summary>Ends a call that must not have an effect.</summary>
internal sealed class Refusal(int code, string message) : Exception(message)
{
    public const int UnknownRoute = 1;
    public const int BadSignature = 2;
    public const int BadToken = 3;
    public const int BadParameter = 4;
    public const int WrongPassword = 5;

    public int Code { get; } = code;
}
