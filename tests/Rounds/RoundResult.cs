using Hexbond.Simulation.Battle.Units.Teams;

namespace Hexbond.Rounds;

/// <summary>How a round went.</summary>
/// <param name="Loser">None if it was still undecided at the last step.</param>
/// <param name="Steps">The logic steps until a side had nobody left.</param>
/// <param name="Checksum">Differs when anything in any step went another way.</param>
public readonly record struct RoundResult(FactionEnum Loser, int Steps, int Checksum);
