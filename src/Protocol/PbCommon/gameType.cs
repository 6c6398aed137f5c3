namespace Hexbond.Protocol.PbCommon;

/// <summary>The games that the room server serves.</summary>
public enum gameType
{
    Tamsel = 0,
    Orvine = 1,
    /// <summary>This game.</summary>
    Ashvale = 2,
}
