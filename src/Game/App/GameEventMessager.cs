using Hexbond.Simulation.Lockstep;

namespace Hexbond.Game.App;

/// <summary>
/// Reports that a battle has been initialized or has started. <see cref="GameEventType.End"/> reports the end of a
/// round, or a reset of the client.
/// </summary>
public sealed record GameEventMessager(object Sender, GameEventType MessageType);
