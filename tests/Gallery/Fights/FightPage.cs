using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Flat.Sprites;
using Hexbond.Engine.Frames;
using Hexbond.Engine.Interface.Controls;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Game.Presentation.Board;
using Hexbond.Gallery.Shell;
using Hexbond.Rounds;
using Hexbond.Simulation.Battle.Units.Teams;

namespace Hexbond.Gallery.Fights;

/// <summary>The same round of five against five, again and again.</summary>
public sealed class FightPage : GalleryPage
{
    private const float StepSeconds = 0.1f;

    private static readonly SampleRound Round =
        new(Seed: 5, [1222, 20009, 1207, 1208, 20006], [20020, 1221, 20017, 20022, 1214]);

    private Camera _camera = null!;
    private FightStage _stage = null!;
    private float _sinceStep;

    [Child]
    public Image Meadow { get; set; } = null!;

    [Child]
    public Text Result { get; set; } = null!;

    [Child]
    public SceneObject Overhead { get; set; } = null!;

    [Child]
    public SceneObject Bar { get; set; } = null!;

    [Child]
    public SceneObject Number { get; set; } = null!;

    public RoundWorld World { get; private set; } = null!;

    protected override void OnStart()
    {
        _ = new BoardScene(Host);
        _camera = BoardCamera.Create(Host);
        _camera.Picture = new CameraPicture(750, 1475) { Live = true };
        Meadow.Sprite = new Sprite(_camera.Picture);
        _stage = new FightStage(Host, new Overhead(_camera, Overhead, Bar, Number));
        Host.Routines.Start(Play(), Owner);
    }

    protected override void OnDestroy() => _camera.Owner.Destroy();

    private IEnumerable<Wait> Play()
    {
        while (true)
        {
            Result.Content = "";
            World = Round.Begin(_stage);

            // The camera stands behind this side.
            World.Round.SelfFaction = FactionEnum.Opponent;
            while (World.Round.Loser == FactionEnum.None)
            {
                Advance();
                yield return Wait.Frame;
            }

            Result.Content = World.Round.Loser == FactionEnum.Player ? "Blue wins" : "Red wins";
            yield return Wait.Seconds(4);
            World.OnDispose();
        }
    }

    // Steps come ten times a second, and the figures glide between them.
    private void Advance()
    {
        _sinceStep += Host.Clock.DeltaTime;
        for (; _sinceStep >= StepSeconds; _sinceStep -= StepSeconds)
            World.Step();
        World.Loop(Host.Clock.DeltaTime);
    }
}
