namespace Hexbond.Protocol;

/// <summary>The player that a server seats when no person comes.</summary>
public static class Bot
{
    /// <summary>No user gets this id.</summary>
    public const long Uid = int.MaxValue;
}
