namespace Hexbond.Protocol.Web;

public sealed class ServerInfo
{
    public string ip { get; set; } = "";
    public string host { get; set; } = "";
    public int port { get; set; }
    public string name { get; set; } = "";
    public bool active { get; set; }
    public string type { get; set; } = "";
}
