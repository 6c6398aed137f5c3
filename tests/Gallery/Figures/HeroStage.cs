using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Motion.Skeletons;
using Hexbond.Engine.Scenes;
using Hexbond.Game.Presentation.Figures;

namespace Hexbond.Gallery.Figures;

/// <summary>A place far from everything where one hero moves before a camera of his own.</summary>
internal sealed class HeroStage
{
    private const int Layer = 29;

    private readonly FigureFactory _figures;
    private readonly SceneObject _root;
    private SceneObject? _figure;

    public HeroStage(EngineHost host, FigureFactory figures)
    {
        _figures = figures;
        _root = host.Scenes.Create("Hero stage");
        _root.Transform.LocalPosition = new Vector3(0, -200, 0);
        SceneObject sun = _root.AddChild("Sun");
        sun.Layer = Layer;
        sun.Transform.LocalEulerAngles = new Vector3(42, 24, 0);
        sun.Add<Sun>();
        SceneObject eye = _root.AddChild("Eye");
        eye.Transform.LocalPosition = new Vector3(0, 2, -9);
        eye.Transform.LookAt(_root.Transform.Position + new Vector3(0, 0.85f, 0));
        var camera = eye.Add<Camera>();
        camera.FieldOfView = 15;
        camera.LayerMask = 1 << Layer;
        camera.Picture = Picture;
    }

    public CameraPicture Picture { get; } = new(622, 640) { Live = true };

    public Animator Show(string name)
    {
        _figure?.Destroy();
        _figure = _figures.Create(name, _root, detail: 1);
        _figure.Layer = Layer;
        _figure.Transform.LocalEulerAngles = new Vector3(0, 155, 0);
        return _figure.Get<Animator>()!;
    }

    public void Turn(float degrees) => _figure!.Transform.LocalEulerAngles += new Vector3(0, degrees, 0);
}
