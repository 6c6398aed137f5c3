using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Particles;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.Effects;

/// <summary>
/// The model of an effect: a few particle emitters that start together, as its content file lists them.
/// </summary>
public sealed class ParticleEffect : Component
{
    public List<ParticleEmitter> Emitters { get; set; } = [];

    /// <summary>Whether anything is still to be seen or to come.</summary>
    public bool IsAlive => Emitters.Exists(static emitter => emitter.IsAlive);

    /// <param name="tint">Takes the place of white in the effect; its other colors stay.</param>
    /// <param name="width">How many times wider it is than written. A larger effect has more particles.</param>
    /// <param name="length">How many times longer it is.</param>
    public void Play(Color tint, float width = 1, float length = 1)
    {
        foreach (var emitter in Emitters)
        {
            emitter.Transform.LocalScale = new Vector3(width, 1, length);
            emitter.Rate = emitter.Settings.Radius > 0 ? MathF.Sqrt(width * length) : 1;
            emitter.Tint = emitter.Settings.Color.WithAlpha(1) == Color.White ? tint : Color.White;
            emitter.Play();
        }
    }

    /// <inheritdoc cref="ParticleEmitter.Simulate"/>
    public void Simulate(float seconds) => Emitters.ForEach(emitter => emitter.Simulate(seconds));

    /// <summary>Lets nothing new out; what flies, flies on.</summary>
    public void Stop() => Emitters.ForEach(static emitter => emitter.Stop());

    /// <summary>Stops, and takes away what flies.</summary>
    public void Clear() => Emitters.ForEach(static emitter => emitter.Clear());

    public void SetPaused(bool isPaused)
    {
        foreach (var emitter in Emitters)
            emitter.IsPaused = isPaused;
    }
}
