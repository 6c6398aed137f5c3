using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Particles;
using Hexbond.Engine.Scenes;
using Hexbond.Game.Presentation.Content;

namespace Hexbond.Game.Presentation.Effects;

/// <summary>Plays effects by path: each is a few particle emitters that start together, written in a content file.</summary>
public sealed class EffectPlayer
{
    private readonly EngineHost _host;

    public EffectPlayer(EngineHost host)
    {
        _host = host;
        host.Assets.AddKind(file => LookReader.Read<ParticleLook[]>(file.ReadText()), ".effect.json");
    }

    /// <summary>Plays an effect once; it ends by itself, or when it is stopped.</summary>
    /// <param name="path">The path in the effect's table row, such as "Effects/Hit".</param>
    /// <param name="at">Where it begins.</param>
    /// <param name="tint">Takes the place of white in the effect; its other colours stay.</param>
    /// <param name="parent">What the effect follows, if anything; the place is then seen from there.</param>
    public ParticleEmitter Play(string path, Vector3 at, Colour tint, SceneObject? parent = null, float heading = 0)
    {
        SceneObject effect = _host.Scenes.Create(path, parent);
        effect.Transform.LocalPosition = at;
        effect.Transform.LocalEulerAngles = new Vector3(0, heading, 0);
        foreach (ParticleLook look in _host.Assets.Load<ParticleLook[]>("Art/Entities/" + path) ?? [])
        {
            var emitter = effect.AddChild("Emitter").Add<ParticleEmitter>();
            emitter.Look = look;
            emitter.Tint = look.Colour.WithAlpha(1) == Colour.White ? tint : Colour.White;
        }
        var all = effect.Add<ParticleEmitter>();
        all.Play();
        effect.Add<EffectEnd>();
        return all;
    }
}
