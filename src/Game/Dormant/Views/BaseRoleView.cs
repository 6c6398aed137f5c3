using Hexbond.Engine.Animation;
using Hexbond.Game.Presentation.Views;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Dormant.Views;

/// <summary>A model that is animated, and placed by somebody else.</summary>
public class BaseRoleView : BaseEntityView
{
    public EntityAnimation Animation { get; } = new();

    public override void OnInit(BaseEntity entity)
    {
        base.OnInit(entity);
        Animation.RegisterAnimator(Owner.Get<Animator>());
    }

    public override void Free()
    {
        Animation.Clear();
        base.Free();
    }
}
