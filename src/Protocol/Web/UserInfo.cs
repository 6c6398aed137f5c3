namespace Hexbond.Protocol.Web;

public sealed class UserInfo
{
    public Rich rich { get; set; } = new();
}

public sealed class Rich
{
    public int coin { get; set; }
    public int cup { get; set; }
    /// <summary>Counts the daily sign-ins.</summary>
    public int buff { get; set; }
    public bool autoSkill { get; set; }
}
