namespace Hexbond.LocalServer.Web;

/// <summary>Ends a call with an error code in place of its answer.</summary>
internal sealed class Refusal(int code, string message) : Exception(message)
{
    public const int UnknownRoute = 1;
    public const int BadSignature = 2;
    public const int BadToken = 3;
    public const int BadParameter = 4;
    public const int WrongPassword = 5;
    public const int NotSaved = 6;
    public const int TooMany = 7;

    public int Code { get; } = code;
}
