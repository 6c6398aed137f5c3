namespace Hexbond.Protocol.Web;

public sealed class PublicConfigResponse : RequestResult
{
    public PublicConfig? data { get; set; }
}
