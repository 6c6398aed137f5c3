using System.Numerics;

namespace Hexbond.Engine.Drawing.Particles;

/// <summary>One particle in the air. <see cref="Age"/> runs from 0 to 1.</summary>
public struct Particle
{
    public Vector3 Position;
    public Vector3 Speed;
    public float Angle;
    public float Spin;
    public float Age;
    public float Seconds;
}
