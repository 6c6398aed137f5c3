using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Lockstep;

namespace Hexbond.Game.Online.Room;

/// <summary>The client's running game, as the frame feed drives it.</summary>
/// <param name="rejoinPoint">Where the match is entered; null at its beginning.</param>
internal sealed class FedGame(GameEntry gameEntry, Func<RejoinPoint?> rejoinPoint) : IFrameTarget
{
    public bool CanStep => gameEntry.Game is { IsRunning: true, IsPause: false, IsMultipleGame: true };

    public bool IsCatchingUp { set => gameEntry.Game.IsCatchingUp = value; }

    private FightSystem? Flow => gameEntry.Game.GetSystem<FightSystem>();

    public void Start() => Flow?.GameStart(rejoinPoint());

    public void InputKey(IEnumerable<MatchInput> inputs) => Flow?.InputKey(inputs);

    public void Step()
    {
        Flow?.Tick();
        gameEntry.Game.LogicUpdate(LogicStep.Seconds);
    }
}
