using System.Numerics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI;

/// <summary>
/// Keeps a control moving by itself: it spins, sways and breathes. Runs on real time, so also while the game stands.
/// </summary>
public sealed class IdleMotion : Component
{
    private Vector2 _offset;

    /// <summary>Degrees a second, clockwise.</summary>
    public float Spin { get; set; }

    /// <summary>How far it sways from its place to either side, in pixels.</summary>
    public Vector2 Sway { get; set; }

    /// <summary>The fraction by which it grows and shrinks.</summary>
    public float Pulse { get; set; }

    /// <summary>Seconds for one sway or pulse.</summary>
    public float Period { get; set; } = 1;

    protected override void OnLateUpdate()
    {
        var time = Host.Clock.UnscaledTime;
        var wave = (float)Math.Sin(time * Math.Tau / Period);
        if (Spin != 0)
            Transform.LocalEulerAngles = new Vector3(0, 0, (float)(-Spin * time % 360));
        if (Pulse != 0)
            Transform.LocalScale = new Vector3(1 + Pulse * wave);
        Transform.LocalPosition += new Vector3(Sway * wave - _offset, 0);
        _offset = Sway * wave;
    }
}
