using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Flat.Sprites;
using Hexbond.Engine.Motion.Skeletons;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.Figures;

/// <summary>Pictures of the heroes' own heads. Each is taken once, in a studio that no other camera sees.</summary>
public sealed class Portraits(EngineHost host, FigureFactory figures)
{
    private const int Layer = 30;
    private const float Apart = 20;
    private const float Shoulders = 0.74f;
    private const float HighestSeen = 1.75f; // a tall hat may lose its tip, not the face its size
    private readonly Dictionary<string, Sprite> _pictures = [];

    public Sprite Of(string name)
    {
        if (!_pictures.TryGetValue(name, out Sprite? picture))
            _pictures[name] = picture = new Sprite(Take(name, 208));
        return picture;
    }

    private CameraPicture Take(string name, int size)
    {
        SceneObject studio = host.Scenes.Create("Portrait of " + name);
        studio.Transform.LocalPosition = new Vector3(_pictures.Count * Apart, -100, 0);
        SceneObject figure = figures.Create(name, studio, detail: 1);
        // Without gear: nothing may hide the face.
        figure.Get<MeshView>()!.Mesh = FigureBuilder.Build(figures.LookOf(name) with { Left = Gear.None, Right = Gear.None });
        figure.Transform.LocalEulerAngles = new Vector3(0, 158, 0);
        figure.Layer = Layer;
        var animator = figure.Get<Animator>()!;
        animator.Play("portrait");
        animator.Advance(1);
        animator.Enabled = false;

        SceneObject sun = studio.AddChild("Sun");
        sun.Layer = Layer;
        sun.Transform.LocalEulerAngles = new Vector3(38, 24, 0);
        sun.Add<Sun>();

        SceneObject eye = studio.AddChild("Camera");
        eye.Transform.LocalPosition = new Vector3(0, 1.28f, -6);
        float top = MathF.Min(figures.LookOf(name).Height, HighestSeen);
        eye.Transform.LookAt(studio.Transform.Position + new Vector3(0, (top + Shoulders) / 2, 0));
        var camera = eye.Add<Camera>();
        camera.FieldOfView = (top - Shoulders) * 12.5f;
        camera.LayerMask = 1 << Layer;
        return camera.Picture = new CameraPicture(size, size);
    }
}
