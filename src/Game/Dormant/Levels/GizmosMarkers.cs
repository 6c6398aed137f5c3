using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Dormant.Levels;

/// <summary>Shows an author a box of alert round its object, while gizmos are on.</summary>
public sealed class ShowBoxGizmosMarker : Component
{
    public Vector3 AlertAreaRange { get; set; }

    /// <summary>
    /// The size of a second box, which stands at the point that the object's local Euler angles spell.
    /// </summary>
    public Vector3 Rotate { get; set; }

    protected override void OnLateUpdate()
    {
        var lines = Host.Stage.DebugLines;
        if (!lines.ShowGizmos)
            return;
        lines.AddBox(Transform.Position, AlertAreaRange, Color.White);
        lines.AddBox(Transform.LocalEulerAngles, Rotate, Color.White);
    }
}

/// <summary>Shows an author a circle of alert round its object, while gizmos are on.</summary>
public sealed class ShowCircleGizmosMarker : Component
{
    /// <summary>The radius.</summary>
    public float AlertAreaRange { get; set; }

    protected override void OnLateUpdate()
    {
        if (Host.Stage.DebugLines.ShowGizmos)
            Host.Stage.DebugLines.AddCircle(Transform.LocalToWorld, AlertAreaRange, Color.FromRgb(0xffff00));
    }
}
