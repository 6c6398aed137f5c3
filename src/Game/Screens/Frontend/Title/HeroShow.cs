using System.Numerics;
using Hexbond.Engine.Animation;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game.Presentation.Figures;

namespace Hexbond.Game.Screens.Frontend.Title;

/// <summary>Fills the image on its object with a living hero, who plays one clip.</summary>
public sealed class HeroShow : Component
{
    private const int PictureSize = 400;

    private RenderTexture? _picture;
    private Studio? _studio;
    private Animator? _hero;
    private float _step;

    /// <summary>The path in the hero's table row, such as "Heroes/Pip".</summary>
    public string Look { get; set; } = "";

    public string Clip { get; set; } = "stand";

    /// <summary>Degrees; 180 faces the player.</summary>
    public float Heading { get; set; } = 170;

    protected override void OnEnable()
    {
        _picture = new RenderTexture(PictureSize, PictureSize) { IsLive = true };
        _studio = new Studio(
            Host, new FigureFactory(Host), _picture, eye: new Vector3(0, 2.2f, -9), target: new Vector3(0, 0.9f, 0),
            fieldOfView: 16);

        // The loading window outlives the scene in which it was opened.
        _studio.Root.MoveToScene(Host.Scenes.Permanent);
        _hero = _studio.Add(Look, Heading);
        _hero.Enabled = false;
        _hero.Play(Clip);
        Owner.Get<Image>()!.Sprite = new Sprite(_picture);
    }

    // His steps grow only little by little: a load has single long frames, after which he would jump ahead.
    protected override void OnLateUpdate() =>
        _hero?.Advance(_step = Math.Min(Host.Clock.DeltaTime, _step + 1 / 60f));

    protected override void OnDisable()
    {
        _studio?.Close();
        _picture?.Dispose();
    }
}
