using Hexbond.Engine.Animation;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.Title;

/// <summary>Lets a hero who has nothing to do strike or cast now and then, each in his own time.</summary>
internal sealed class ShowOff : Component
{
    private const float ShortestPause = 4;
    private const float LongestPause = 11;

    private float _secondsLeft = Random.Shared.NextSingle() * LongestPause / 2;

    // Out of step with the others, or all would breathe as one.
    protected override void OnCreate() => Owner.Get<Animator>()!.Advance(_secondsLeft);

    protected override void OnUpdate()
    {
        _secondsLeft -= Host.Clock.DeltaTime;
        if (_secondsLeft > 0)
            return;
        _secondsLeft = float.Lerp(ShortestPause, LongestPause, Random.Shared.NextSingle());
        Owner.Get<Animator>()!.Play(Random.Shared.Next(2) == 0 ? "attack" : "skill", fadeSeconds: 0.15f);
    }
}
