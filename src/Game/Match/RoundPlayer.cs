using Hexbond.Engine.Scenes;
using Hexbond.Game.Presentation.Battle;
using Hexbond.Simulation.Battle.Rounds;

namespace Hexbond.Game.Match;

/// <summary>Fights a round at the pace at which people watch it.</summary>
internal sealed class RoundPlayer : Component
{
    private float _due;

    public required RoundWorld World { get; init; }

    public required BattleView View { get; init; }

    protected override void OnUpdate()
    {
        _due += Host.Clock.DeltaTime;
        if (_due >= BattleView.StepSeconds && !World.Round.IsRoundEnd)
        {
            World.Step();
            View.FollowStep();

            // One step a frame at most: where frames take too long, the battle goes slower.
            _due = MathF.Min(_due - BattleView.StepSeconds, BattleView.StepSeconds);
        }

        View.Glide(MathF.Min(1, _due / BattleView.StepSeconds));
    }

    protected override void OnDestroy() => World.OnDispose();
}
