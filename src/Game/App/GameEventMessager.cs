using Hexbond.Simulation.Lockstep;

namespace Hexbond.Game.App;

/// <summary>Says that a game was prepared, has started or is over.</summary>
public sealed record GameEventMessager(object Sender, GameEventType MessageType);
