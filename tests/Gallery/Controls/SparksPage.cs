using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Particles;
using Hexbond.Engine.Interface.Controls;
using Hexbond.Engine.Templates;
using Hexbond.Gallery.Shell;

namespace Hexbond.Gallery.Controls;

/// <summary>Particles among the controls: embers that rise for ever, and stars that burst with a press.</summary>
public sealed class SparksPage : GalleryPage
{
    [Child]
    public Button Full { get; set; } = null!;

    [Child]
    public Button Chest { get; set; } = null!;

    [Child]
    public ParticleView Embers { get; set; } = null!;

    [Child]
    public ParticleView Stars { get; set; } = null!;

    protected override void OnStart()
    {
        Embers.Emitter.Look = new ParticleLook
        {
            Sprite = ParticleSprite.Glow,
            Colour = Colour.Parse("#FFB347"),
            EndColour = Colour.Parse("#FF3B1700"),
            Size = 0.42f,
            EndSize = 0.08f,
            MinSeconds = 0.8f,
            MaxSeconds = 1.4f,
            MinSpeed = 1.2f,
            MaxSpeed = 2.2f,
            Spread = 18,
            Radius = 80,
            Rate = 50,
        };
        Stars.Emitter.Look = new ParticleLook
        {
            Sprite = ParticleSprite.Star,
            Colour = Colour.Parse("#FFF3B0"),
            EndColour = Colour.Parse("#FFB30000"),
            Size = 0.5f,
            EndSize = 0.1f,
            MinSeconds = 0.6f,
            MaxSeconds = 1.2f,
            MinSpeed = 2,
            MaxSpeed = 6,
            Gravity = 6,
            Drag = 0.6f,
            Spin = 200,
            Burst = 40,
        };
        Embers.Emitter.Play();
        Full.Clicked += () => Toggle(Embers.Emitter);
        Chest.Clicked += Stars.Emitter.Play;
    }

    private static void Toggle(ParticleEmitter emitter)
    {
        if (emitter.IsPlaying)
            emitter.Stop();
        else
            emitter.Play();
    }
}
