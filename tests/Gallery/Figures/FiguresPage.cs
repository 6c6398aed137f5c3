using Hexbond.Engine.Drawing.Flat.Sprites;
using Hexbond.Engine.Interface.Controls;
using Hexbond.Engine.Interface.Pointing;
using Hexbond.Engine.Motion.Skeletons;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Game.Presentation.Figures;
using Hexbond.Gallery.Shell;

namespace Hexbond.Gallery.Figures;

/// <summary>Every hero with every movement. Drag across the hero to turn him.</summary>
public sealed class FiguresPage : GalleryPage
{
    private static readonly string[] Heroes =
        ["Knight", "FireMage", "Ranger", "Berserker", "Saint", "Assassin", "Wraith", "IceQueen", "General", "Paladin"];

    private HeroStage _stage = null!;
    private Animator _animator = null!;

    [Child]
    public Image Hero { get; set; } = null!;

    [Child]
    public Text HeroName { get; set; } = null!;

    [Child]
    public SceneObject Clips { get; set; } = null!;

    [Child("Portraits")]
    public SceneObject Faces { get; set; } = null!;

    [Child]
    public SceneObject Clip { get; set; } = null!;

    [Child]
    public SceneObject Portrait { get; set; } = null!;

    protected override void OnStart()
    {
        var figures = new FigureFactory(Host);
        var portraits = new Portraits(Host, figures);
        _stage = new HeroStage(Host, figures);
        Hero.Sprite = new Sprite(_stage.Picture);
        PointerEvents.Of(Hero.Owner).Add(PointerEventKind.Drag, e => _stage.Turn(-e.Moved.X / 2));
        foreach (string hero in Heroes)
            Add(Portrait, Faces, hero, () => Show(hero)).Find("Face")!.Get<Image>()!.Sprite = portraits.Of(hero);
        Show(Heroes[0]);
    }

    private void Show(string hero)
    {
        _animator = _stage.Show(hero);
        HeroName.Content = hero;
        foreach (SceneObject old in Clips.Children.ToArray())
            old.Destroy();
        foreach (string clip in _animator.Clips.Names)
            Add(Clip, Clips, clip, () => _animator.Play(clip, 0.15f)).Find("ClipName")!.Get<Text>()!.Content = clip;
    }

    private static SceneObject Add(SceneObject template, SceneObject parent, string name, Action pressed)
    {
        SceneObject added = template.Instantiate(parent);
        added.Name = name;
        added.Active = true;
        added.Get<Button>()!.Clicked += pressed;
        return added;
    }
}
