using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Motion.Skeletons;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.Figures;

/// <summary>Figures side by side on a plain ground: all of them, or one movement from its first moment to its last.</summary>
public sealed class FigureSheet
{
    private const float ColumnWidth = 1.5f;
    private const float RowHeight = 2.2f;
    private readonly FigureFactory _figures;
    private readonly SceneObject _root;

    public FigureSheet(EngineHost host, FigureFactory figures, int columns, int rows)
    {
        _figures = figures;
        _root = host.Scenes.Create("FigureSheet");
        SceneObject eye = _root.AddChild("Camera");
        eye.Transform.LocalPosition = new Vector3(0, 8, -30);
        eye.Transform.LookAt(new Vector3(0, 0.1f, 0));
        var camera = eye.Add<Camera>();
        camera.Background = Colour.FromRgb(0x34506b);
        float height = MathF.Max(rows * RowHeight, columns * ColumnWidth * host.Interface.WindowSize.Y / host.Interface.WindowSize.X);
        camera.FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(height / 2 / 31));
        SceneObject sun = _root.AddChild("Sun");
        sun.Transform.LocalEulerAngles = new Vector3(40, 25, 0);
        sun.Add<Sun>();
        (Columns, Rows) = (columns, rows);
    }

    private int Columns { get; }
    private int Rows { get; }

    /// <summary>Puts a figure in its cell, seen from the front and a little from the side.</summary>
    public Animator Add(string name, int column, int row, float heading = 150)
    {
        SceneObject figure = _figures.Create(name, _root, detail: 1);
        figure.Transform.LocalPosition = new Vector3((column - (Columns - 1) / 2f) * ColumnWidth, ((Rows - 1) / 2f - row) * RowHeight - 0.8f, 0);
        figure.Transform.LocalEulerAngles = new Vector3(0, heading, 0);
        return figure.Get<Animator>()!;
    }

    /// <summary>One movement, held still at equal steps.</summary>
    public void AddMovement(string name, string clip, int row, float heading = 115)
    {
        for (int column = 0; column < Columns; column++)
        {
            Animator animator = Add(name, column, row, heading);
            animator.Play(clip);
            animator.Advance(animator.Clip!.Length * column / Columns);
            animator.Speed = 0;
        }
    }
}
