using Hexbond.Simulation.Battle.Units.Teams;

namespace Hexbond.Simulation.Battle.Match;

/// <summary>
/// One side of a match. The room service, the game data and the match record share the same object: that is how the
/// automatic-skill switch reaches the heroes.
/// </summary>
public sealed class FactionData(long uid, FactionEnum faction, bool isAutoSkill)
{
    /// <summary>An odd seat of the room is the side Opponent, an even one the side Player.</summary>
    public FactionData(long uid, int seatId, bool isAutoSkill)
        : this(uid, seatId % 2 == 0 ? FactionEnum.Player : FactionEnum.Opponent, isAutoSkill)
    {
    }

    public long Uid { get; } = uid;

    public FactionEnum FactionEnum { get; } = faction;

    /// <summary>Whether the side's heroes release their skills by themselves.</summary>
    public bool IsAutoSkill { get; set; } = isAutoSkill;
}
