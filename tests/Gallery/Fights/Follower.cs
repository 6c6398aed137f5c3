using System.Numerics;
using Hexbond.Engine.Drawing.Particles;
using Hexbond.Engine.Scenes;
using Hexbond.Simulation.Lockstep.Entities;
using Hexbond.Simulation.Math;

namespace Hexbond.Gallery.Fights;

/// <summary>Glides after an entity of the battle, which moves in steps.</summary>
internal sealed class Follower : Component, IViewTransform
{
    private const float HeroSize = 1.8f;

    public void Place(Vector3d position, F64 heading, Vector3d scale)
    {
        Transform.Position = position.ToVector3();
        Transform.LocalEulerAngles = new Vector3(0, heading, 0);
        Transform.LocalScale = scale.ToVector3() * (Owner.Get<Fighter>() is null ? 1 : HeroSize);
    }

    public void Follow(Vector3d position, F64 heading, F64 share)
    {
        var part = MathF.Min(share, 1);
        Transform.Position = Vector3.Lerp(Transform.Position, position.ToVector3(), part);
        var turn = MathF.IEEERemainder(heading - Transform.LocalEulerAngles.Y, 360);
        Transform.LocalEulerAngles += new Vector3(0, turn * part, 0);
    }

    public void ChangeEntityLayer()
    {
    }

    /// <summary>Ends the object, but lets what it has let fly fly on.</summary>
    public void Leave()
    {
        foreach (var trail in Owner.Children.Where(child => child.Get<ParticleEmitter>() is not null).ToArray())
        {
            trail.Get<ParticleEmitter>()!.Stop();
            trail.SetParent(null);
        }

        Owner.Destroy();
    }
}
