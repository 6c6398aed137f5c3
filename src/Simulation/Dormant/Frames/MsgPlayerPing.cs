using Hexbond.Simulation.Dormant.Serialization;

namespace Hexbond.Simulation.Dormant.Frames;

/// <summary>Says that a player is still there. Its body is empty.</summary>
public sealed class MsgPlayerPing : BaseFormater;
