using Hexbond.Simulation.Lockstep.Serialization;

namespace Hexbond.Simulation.Lockstep.Frames;

/// <summary>Says that a player is still there. Its body is empty.</summary>
public sealed class MsgPlayerPing : BaseFormater;
