using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics2D;

namespace Hexbond.Game.Presentation.Figures;

/// <summary>Pictures of the heroes' own heads, each taken once.</summary>
public sealed class Portraits(EngineHost host, FigureFactory figures)
{
    private const int Size = 208;
    private const float Shoulders = 0.74f;
    private const float HighestSeen = 1.75f; // a tall hat may lose its tip, not the face its size
    private readonly Dictionary<string, Sprite> _sprites = [];

    public Sprite Of(string name)
    {
        if (!_sprites.TryGetValue(name, out var picture))
            _sprites[name] = picture = new Sprite(Take(name));
        return picture;
    }

    private RenderTexture Take(string name)
    {
        var look = figures.LookOf(name);
        var top = MathF.Min(look.Height, HighestSeen);
        var picture = new RenderTexture(Size, Size);
        var studio = new Studio(
            host, figures, picture, eye: new Vector3(0, 1.28f, -6), target: new Vector3(0, (top + Shoulders) / 2, 0),
            fieldOfView: (top - Shoulders) * 12.5f);
        var animator = studio.Add(name, heading: 158);
        // Without gear: nothing may hide the face.
        animator.Owner.Get<MeshView>()!.Mesh = FigureBuilder.Build(look with { Left = Gear.None, Right = Gear.None });
        animator.Play("portrait");
        animator.Advance(1);
        animator.Enabled = false;
        picture.Drawn += () => host.MainThread.Post(studio.Close);
        return picture;
    }
}
