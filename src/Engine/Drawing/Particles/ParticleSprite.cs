namespace Hexbond.Engine.Drawing.Particles;

/// <summary>The little pictures that particles are made of.</summary>
public enum ParticleSprite
{
    Glow,
    Spark,
    Star,
    Ring,
    Smoke,
    Leaf,
    Shard,
    Slash,
}
