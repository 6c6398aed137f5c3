using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Particles;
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
        host.Assets.AddKind(file => LookReader.Read<EmitterSettings[]>(file.ReadText()), ".effect.json");
    }

    /// <summary>Plays an effect once; it ends by itself, or when it is stopped.</summary>
    /// <param name="path">The path in the effect's table row, such as "Effects/Hit".</param>
    /// <param name="at">Where it begins.</param>
    /// <param name="tint">Takes the place of white in the effect; its other colors stay.</param>
    /// <param name="parent">What the effect follows, if anything; the place is then seen from there.</param>
    /// <param name="heading">Which way it looks.</param>
    /// <param name="width">How many times wider it is than written. A larger effect has more particles.</param>
    /// <param name="length">How many times longer it is.</param>
    public ParticleEmitter Play(
        string path, Vector3 at, Color tint, SceneObject? parent = null, float heading = 0, float width = 1, float length = 1)
    {
        var effect = _host.Scenes.Create(path, parent);
        effect.Transform.LocalPosition = at;
        effect.Transform.LocalEulerAngles = new Vector3(0, heading, 0);
        effect.Transform.LocalScale = new Vector3(width, 1, length);
        foreach (var settings in _host.Assets.Load<EmitterSettings[]>("Art/Entities/" + path) ?? [])
        {
            var emitter = effect.AddChild("Emitter").Add<ParticleEmitter>();
            emitter.Settings = settings;
            emitter.Rate = settings.Radius > 0 ? MathF.Sqrt(width * length) : 1;
            emitter.Tint = settings.Color.WithAlpha(1) == Color.White ? tint : Color.White;
        }

        var all = effect.Add<ParticleEmitter>();
        all.Play();
        effect.Add<EffectEnd>();
        return all;
    }
}
