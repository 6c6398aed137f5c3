using System.Numerics;
using Hexbond.Engine.UI;
using Hexbond.Simulation.Lockstep.Entities;
using Quaternion = System.Numerics.Quaternion;

namespace Hexbond.Game.Presentation.Effects;

/// <summary>An effect in the middle of the UI.</summary>
public sealed class UIEffectView : BaseEffectView
{
    public override void OnStart(BaseEntity entity)
    {
        Owner.SetParent(GameEntry.Of(Host).UI.MInstanceRoot.Owner, keepWorldTransform: false);
        var rect = Owner.Get<RectTransform>() ?? Owner.Add<RectTransform>();
        rect.SizeDelta = rect.AnchoredPosition = Vector2.Zero;
        Transform.Rotation = Quaternion.Identity;
        Transform.LocalScale = Vector3.One;
        base.OnStart(entity);
    }
}
