using Hexbond.Engine.Frames;
using Hexbond.Engine.Motion.Skeletons;
using Hexbond.Engine.Scenes;
using Hexbond.Simulation.Battle.Listening;

namespace Hexbond.Gallery.Fights;

/// <summary>Moves the body of a figure as its hero says.</summary>
internal sealed class Fighter : Component
{
    private AnimTypeEnum _animation = AnimTypeEnum.Idle;

    /// <summary>The fight repeats what goes on. Only an attack begins anew each time, and ends by itself.</summary>
    public void Play(AnimTypeEnum animation)
    {
        if (animation == _animation)
            return;
        Owner.Get<Animator>()!.Play(
            animation switch
            {
                AnimTypeEnum.Run => "run",
                AnimTypeEnum.Attack => "attack",
                AnimTypeEnum.Skill => "skill",
                _ => "stand",
            },
            fadeSeconds: 0.25f);
        _animation = animation == AnimTypeEnum.Attack ? AnimTypeEnum.Idle : animation;
    }

    public void Fall() => Host.Routines.Start(FallAndLeave(), Owner);

    private IEnumerable<Wait> FallAndLeave()
    {
        Owner.Get<Animator>()!.Play("fall", 0.06f);
        yield return Wait.Seconds(2);
        Owner.Destroy();
    }
}
