using System.Numerics;
using Hexbond.Engine.Drawing.Particles;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.Toy;

/// <summary>Flies to a hero in a flat arc and does something there.</summary>
internal sealed class ToyShot : Component
{
    private const float Speed = 13;
    private Vector3 _start;
    private Vector3 _last;
    private float _share;

    public Transform Goal { get; set; } = null!;
    public Vector3 Above { get; set; } = new(0, 1.1f, 0);
    public ParticleEmitter? Trail { get; set; }
    public Action? Arrived { get; set; }

    protected override void OnStart() => _start = _last = Transform.Position;

    protected override void OnUpdate()
    {
        Vector3 end = Goal.Position + Above;
        float length = MathF.Max(0.5f, Vector3.Distance(_start, end));
        _share += Speed * Host.Clock.DeltaTime / length;
        if (_share >= 1)
        {
            if (Trail is not null)
            {
                Trail.Stop();
                Trail.Owner.SetParent(null);
            }
            Arrived?.Invoke();
            Owner.Destroy();
            return;
        }
        Vector3 place = Vector3.Lerp(_start, end, _share) + new Vector3(0, length * 0.5f * _share * (1 - _share), 0);
        Transform.Position = place;
        Transform.LookAt(place + (place - _last));
        _last = place;
    }
}
