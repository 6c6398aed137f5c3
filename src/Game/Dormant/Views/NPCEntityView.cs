using System.Numerics;
using Hexbond.Game.Presentation.Views;

namespace Hexbond.Game.Dormant.Views;

/// <summary>A figure that does not fight. Its model says where it listens and where it can be spoken to.</summary>
public sealed class NPCEntityView : TargetView
{
    public float ListenSize { get; set; }
    public Vector3 ListenOffset { get; set; }
    public float InteractionSize { get; set; }
    public Vector3 InteractionOffset { get; set; }
    public float Radius { get; set; }
    public float Height { get; set; }
    public Vector3 CenterOffset { get; set; }
}
