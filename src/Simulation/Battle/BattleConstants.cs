using System.Collections.Immutable;
using Hexbond.Simulation.Battle.Board;

namespace Hexbond.Simulation.Battle;

/// <summary>What is the same in every battle.</summary>
public static class BattleConstants
{
    public const int MaxRound = 3;

    /// <summary>The hero that shows new players a skill: it begins every fight with most of its mana.</summary>
    public const int EagerHero = 20007;

    public const int EagerHeroMp = 90;

    /// <summary>The seats of the side Player: two for the first round, three from index 3, five from index 5.</summary>
    public static ImmutableArray<CubeCoord> PlayerRoundPos { get; } =
    [
        new(2, 0), new(6, -2), new(0, 1), new(4, -1), new(8, -3),
        new(2, 0), new(6, -2), new(0, 0), new(4, -2), new(8, -4),
    ];

    /// <summary>The seats of the side Opponent, in the same order.</summary>
    public static ImmutableArray<CubeCoord> OpponentRoundPos { get; } =
    [
        new(6, 7), new(2, 9), new(8, 6), new(4, 8), new(0, 10),
        new(6, 7), new(2, 9), new(8, 7), new(4, 9), new(0, 11),
    ];

    /// <summary>Where units go that leave the battlefield.</summary>
    public static ImmutableArray<CubeCoord> FourCorners { get; } = [new(0, 0), new(0, 11), new(8, 7), new(8, -4)];
}
