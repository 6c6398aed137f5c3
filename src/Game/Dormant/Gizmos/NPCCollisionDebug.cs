using Hexbond.Engine.Dormant.Physics;
using Hexbond.Game.Dormant.Levels.MapItems;
using Hexbond.Game.Dormant.Views;
using Hexbond.Game.Presentation.Views;

namespace Hexbond.Game.Dormant.Gizmos;

/// <summary>Authoring: hands the sizes of three colliders, placed on an NPC's map item, to its model.</summary>
public sealed class NPCCollisionDebug : BaseEntityView
{
    public SphereCollider? ListenCollider { get; set; }
    public SphereCollider? InteractionCollider { get; set; }
    public CapsuleCollider? CapsuleCollider { get; set; }

    /// <summary>Does nothing unless all three colliders are set.</summary>
    public void Affirm()
    {
        if (ListenCollider is not { } listen || InteractionCollider is not { } interaction
            || CapsuleCollider is not { } capsule)
            return;
        var model = Owner.Get<MapItem>()?.MapItemPrefab
            ?? throw new InvalidOperationException($"'{Owner.Name}' is no map item with a model.");
        var view = model.GetOrAddComponent<NPCEntityView>();
        (view.InteractionOffset, view.InteractionSize) = (interaction.Center, interaction.Radius);
        (view.ListenOffset, view.ListenSize) = (listen.Center, listen.Radius);
        (view.CenterOffset, view.Radius, view.Height) = (capsule.Center, capsule.Radius, capsule.Height);
    }
}
