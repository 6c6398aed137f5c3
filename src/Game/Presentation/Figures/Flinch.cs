using System.Numerics;
using Hexbond.Engine.Animation;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.Figures;

/// <summary>Lets a figure feel a hit, whatever it is doing: it lights up and is pushed back for a moment.</summary>
public sealed class Flinch : Component
{
    private const float Stiffness = 260;
    private const float Damping = 15;
    private float _bend;
    private float _speed;
    private float _light;

    public void Hit(float strength = 1)
    {
        _speed += strength * 9;
        _light = 0.6f;
    }

    public void Reset() => _bend = _speed = _light = 0;

    protected override void OnCreate()
    {
        Owner.Get<MeshView>()!.InstantiateMaterials();
        Owner.Get<Animator>()!.Posed += Bend;
    }

    private void Bend(Pose pose, float seconds)
    {
        seconds = MathF.Min(seconds, 0.03f);
        _speed -= (_bend * Stiffness + _speed * Damping) * seconds;
        _bend += _speed * seconds;
        _light = MathF.Max(0, _light - seconds * 7);
        Turn(pose, FigureBone.Chest, -0.7f);
        Turn(pose, FigureBone.Head, -0.5f);
        pose.Stretch *= 1 - _bend * 0.12f;
        Owner.Get<MeshView>()!.Materials[0].Set("Flash", Color.White.WithAlpha(_light));
    }

    private void Turn(Pose pose, FigureBone bone, float fraction)
    {
        ref var turned = ref pose.Bones[(int)bone];
        turned = turned with
        {
            Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, _bend * fraction) * turned.Rotation,
        };
    }
}
