using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Motion.Skeletons;
using Hexbond.Engine.Scenes;
using Hexbond.Game.Presentation.Figures;

namespace Hexbond.Gallery.Figures;

/// <summary>All movements of one hero, each held still at equal steps from its first moment to its last.</summary>
internal sealed class MovementSheet
{
    private const int Layer = 28;
    private const int Steps = 6;
    private const float StepWidth = 1.5f;
    private const float RowHeight = 2.3f;
    private static readonly string[] Movements = ["stand", "run", "attack", "skill", "fall", "cheer"];

    private readonly FigureFactory _figures;
    private readonly SceneObject _root;

    public MovementSheet(EngineHost host, FigureFactory figures)
    {
        _figures = figures;
        _root = host.Scenes.Create("Movement sheet");
        _root.Transform.LocalPosition = new Vector3(0, -300, 0);
        SceneObject sun = _root.AddChild("Sun");
        sun.Layer = Layer;
        sun.Transform.LocalEulerAngles = new Vector3(40, 25, 0);
        sun.Add<Sun>();
        SceneObject eye = _root.AddChild("Eye");
        eye.Transform.LocalPosition = new Vector3(0, 8, -30);
        eye.Transform.LookAt(_root.Transform.Position);
        var camera = eye.Add<Camera>();
        camera.FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan((Movements.Length + 0.6f) * RowHeight / 2 / 31));
        camera.LayerMask = 1 << Layer;
        camera.Picture = Picture;
    }

    public CameraPicture Picture { get; } = new(622, 950);

    public void Show(string name)
    {
        foreach (SceneObject old in _root.Children.Where(child => child.Get<Animator>() is not null).ToArray())
            old.Destroy();
        for (int row = 0; row < Movements.Length; row++)
            for (int step = 0; step < Steps; step++)
                Add(name, row, step);
        Picture.Refresh();
    }

    private void Add(string name, int row, int step)
    {
        SceneObject figure = _figures.Create(name, _root, detail: 1);
        figure.Layer = Layer;
        figure.Transform.LocalPosition = new Vector3(
            (step - (Steps - 1) / 2f) * StepWidth, ((Movements.Length - 1) / 2f - row) * RowHeight - 0.6f, 0);
        figure.Transform.LocalEulerAngles = new Vector3(0, 115, 0);
        var animator = figure.Get<Animator>()!;
        animator.Play(Movements[row]);
        animator.Advance(animator.Clip!.Length * step / Steps);
        animator.Enabled = false;
    }
}
