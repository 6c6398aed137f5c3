using System.Text.Json.Serialization;

namespace Hexbond.Simulation.Battle;

/// <summary>What the authors of the game may tune without touching a table.</summary>
public sealed record GameConfig
{
    /// <summary>Mana that a hero gains in every second of a fight.</summary>
    [JsonRequired]
    public int MPPerIncrease { get; init; }

    /// <summary>
    /// How strongly a hero gains mana from what it suffers: losing all its hit points gives 20 times this.
    /// </summary>
    [JsonRequired]
    public int MPGainValue { get; init; }

    public int TeamRebornValue { get; init; }
}
