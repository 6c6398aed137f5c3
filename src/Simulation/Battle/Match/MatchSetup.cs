using Hexbond.Simulation.Battle.LineUps;

namespace Hexbond.Simulation.Battle.Match;

/// <summary>Who plays a match, with which heroes, and who follows it.</summary>
public sealed class MatchSetup
{
    /// <summary>The player on this machine. In the tutorial that is the side Opponent.</summary>
    public required FactionData SelfPlayer { get; init; }

    public required FactionData OtherPlayer { get; init; }

    /// <summary>Online, the room's line-ups; the tutorial fills in its own.</summary>
    public required PlayerLineUps LineUps { get; init; }

    public required GameConfig Config { get; init; }

    /// <summary>Asks the tutorial's guide at which step it is.</summary>
    public Func<int> GuideStep { get; init; } = static () => 0;

    /// <summary>They hear every call in this order; one that fails takes nothing from the others.</summary>
    public IReadOnlyList<IMatchListener> Listeners { get; init; } = [];
}
