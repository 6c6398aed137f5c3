namespace Hexbond.Protocol.Web;

/// <summary>What every reply of the web API begins with. Keys that a reply lacks keep these values.</summary>
public class RequestResult
{
    /// <summary>0 is success.</summary>
    public int code { get; set; } = -1;
    public string crypto { get; set; } = "";
    public string msg { get; set; } = "无网络连接";
}
