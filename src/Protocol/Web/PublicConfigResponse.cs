namespace Hexbond.Protocol.Web;

public sealed class PublicConfigResponse : RequestResult
{
    public PublicConfig? data { get; set; }
}

public sealed class PublicConfig
{
    public bool updateforce { get; set; }
    public string version { get; set; } = "";
    public string android { get; set; } = "";
    public string ios { get; set; } = "";
    public List<ServerInfo> servers { get; set; } = [];
}
