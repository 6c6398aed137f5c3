using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Animation;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.Figures;

/// <summary>
/// A place with a light and a camera of its own, for pictures of heroes. Nobody else sees what stands there.
/// </summary>
public sealed class Studio
{
    /// <summary>The layer of everything in studios; the main camera doesn't show it.</summary>
    public const int Layer = 24;

    private readonly EngineHost _host;
    private readonly FigureFactory _figures;
    private readonly RenderTexture _picture;

    public Studio(
        EngineHost host, FigureFactory figures, RenderTexture picture, Vector3 eye, Vector3 target, float fieldOfView)
    {
        (_host, _figures, _picture) = (host, figures, picture);
        Root = host.Scenes.Create("Studio");
        var sun = Root.AddChild("Sun");
        sun.Layer = Layer;
        sun.Transform.LocalEulerAngles = new Vector3(40, 24, 0);
        sun.Add<Sun>();

        var position = Root.AddChild("Camera");
        position.Transform.LocalPosition = eye;
        position.Transform.LookAt(target);
        var camera = position.Add<Camera>();
        camera.FieldOfView = fieldOfView;
        camera.Near = Vector3.Distance(eye, target) / 20; // or far-off depths would blur, and edges be ragged
        camera.LayerMask = 1 << Layer;
        camera.Scope = Root;
        camera.TargetTexture = picture;
    }

    public SceneObject Root { get; }

    /// <summary>Closes the studio when its picture has been taken, or is no longer wanted.</summary>
    public void CloseAfterPicture()
    {
        _picture.Drawn += () => _host.MainThread.Post(Close);
        _picture.Disposed += _ => Close();
    }

    /// <summary>Takes everything down; what the camera has seen stays in its picture.</summary>
    public void Close() => Root.Destroy();

    /// <summary>Puts a hero into the studio, in full detail. Heading 180 looks into the camera.</summary>
    public Animator Add(string name, float heading, Vector3 position = default)
    {
        var figure = _figures.Create(name, Root, detail: 1);
        figure.Layer = Layer;
        figure.Transform.LocalPosition = position;
        figure.Transform.LocalEulerAngles = new Vector3(0, heading, 0);
        return figure.Get<Animator>()!;
    }
}
