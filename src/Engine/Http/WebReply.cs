namespace Hexbond.Engine.Http;

/// <summary>What came back from a server; status 0 and an error text when nothing did.</summary>
public sealed record WebReply(int Status, string Text, string Error = "")
{
    public bool IsSuccess => Status is >= 200 and < 300;
}
