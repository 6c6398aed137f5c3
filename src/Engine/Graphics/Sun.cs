using System.Numerics;

namespace Hexbond.Engine.Graphics;

/// <summary>
/// The directional light that casts shadows, and the hemisphere light of sky and ground. It shines along its forward
/// axis. Without one, a camera shows only its background.
/// </summary>
public sealed class Sun : StageComponent
{
    public Color Light { get; set; } = new(0.50f, 0.45f, 0.34f);
    public Color SkyLight { get; set; } = new(0.58f, 0.61f, 0.70f);
    public Color GroundLight { get; set; } = new(0.62f, 0.56f, 0.58f);
    public Color Shadow { get; set; } = new(0.12f, 0.16f, 0.26f, 0.42f);

    /// <summary>
    /// The level ground on which moving things cast their shadows: x, z, width and depth. None by default.
    /// </summary>
    public Vector4 ShadowGround { get; set; }

    public Vector3 TowardsSun => -Transform.Forward;
}
