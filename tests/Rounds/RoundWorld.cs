using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Lockstep;

namespace Hexbond.Rounds;

/// <summary>A world in which single rounds are fought, without a match around them.</summary>
public sealed class RoundWorld : BaseWorld
{
    /// <summary>Many times the longest round, for those who wait until a side has nobody left.</summary>
    private const int StepLimit = 10_000;

    public RoundWorld(WorldSetup setup)
        : base(setup) => GameSetup.Start(this);

    public SingleRound Round => GetSystem<SingleRound>()!;

    /// <summary>A logic step as in an online match: first the heroes act, then the world follows.</summary>
    public void Step()
    {
        if (Tick >= StepLimit)
            throw new InvalidOperationException("The round does not end.");
        Round.Tick();
        FixedLoop(LogicStep.Seconds);
    }

    /// <summary>There is no player to bind.</summary>
    public override Task GamePreparation() => Task.CompletedTask;

    protected override IReadOnlyList<Type> GetSystemTypes() =>
        LockstepWorld.GetSystemTypes(Setup.ViewSystems, typeof(SingleRound));
}
