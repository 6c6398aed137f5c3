namespace Hexbond.LocalServer;

/// <summary>How packages are put into the network.</summary>
public enum WriteStyle
{
    Whole,
    SingleBytes,
    /// <summary>Everything of a few milliseconds in one write.</summary>
    Joined,
}
