using Hexbond.Engine.Graphics.Particles;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.Effects;

/// <summary>Removes an effect when nothing of it is left to be seen.</summary>
internal sealed class EffectEnd : Component
{
    private List<ParticleEmitter> _emitters = [];

    protected override void OnStart() => _emitters = Owner.GetAllInChildren<ParticleEmitter>();

    protected override void OnUpdate()
    {
        if (!_emitters.Exists(emitter => emitter.IsAlive))
            Owner.Destroy();
    }
}
