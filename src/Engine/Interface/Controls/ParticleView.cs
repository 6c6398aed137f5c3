/*
 * Draws the particles of the emitter on the same object as turned, tinted spots, reading their
 * state afresh in each Draw and keeping loaded sprites for later frames.
 */
using System.Numerics;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Flat.Sprites;
using Hexbond.Engine.Drawing.Particles;
using Hexbond.Engine.Interface.Painting;

namespace Hexbond.Engine.Interface.Controls;

/// <summary>Shows the particles of an emitter among the controls, instead of in the scene. 100 pixels are one unit.</summary>
public sealed class ParticleView : Graphic
{
    /// <summary>
    /// A sprite that came back as null is kept as well, so it isn't asked for again in each frame.
    /// </summary>
    private readonly Dictionary<ParticleSprite, Sprite?> _sprites = [];

    public ParticleEmitter Emitter => Owner.Get<ParticleEmitter>() ?? Owner.Add<ParticleEmitter>();

    public override bool IsHit(Vector2 local) => false;

    protected override void OnEnable() => Host.Stage.Leave(Emitter);

    protected internal override void Draw(Painter painter)
    {
        var look = Emitter.Look;
        if (!_sprites.TryGetValue(look.Sprite, out var sprite))
            sprite = _sprites[look.Sprite] = Host.Assets.Load<Sprite>($"Art/UI/UISprites/Particles/{look.Sprite}");
        if (sprite is null)
            return;
        foreach (ref readonly var particle in Emitter.Particles)
        {
            var place = Transform.ToLocalPoint(particle.Position);
            // Age is the weight between first and last look: from 0.2 to 0.4 units, age 0.5 gives
            // 0.3 units, or 30 pixels.
            var size = float.Lerp(look.Size, look.EndSize, particle.Age) * UserInterface.PixelsPerUnit;
            var colour = Colour.Lerp(look.Colour, look.EndColour, particle.Age) * Colour;
            painter.Spot(sprite, new Vector2(place.X, place.Y), size, particle.Angle, colour, look.Shines);
        }
    }
}
