using Hexbond.Engine.Drawing.Particles;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.Effects;

/// <summary>Removes an effect when nothing of it is left to be seen.</summary>
internal sealed class EffectEnd : Component
{
    protected override void OnUpdate()
    {
        if (!Owner.GetAllInChildren<ParticleEmitter>().Exists(emitter => emitter.IsAlive))
            Owner.Destroy();
    }
}
