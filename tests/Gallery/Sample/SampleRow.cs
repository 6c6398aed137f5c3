using Hexbond.Engine.Binding;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Gallery.Sample;

/// <summary>A row of the sample's list. When it has scrolled out of view, it is reused for another hero.</summary>
public sealed class SampleRow : Component
{
    private readonly BindingSet _bindings = new();
    private SampleViewModel? _model;
    private SampleHero? _hero;

    [Child]
    public Image RowIcon { get; set; } = null!;

    [Child]
    public Text RowName { get; set; } = null!;

    [Child]
    public Text RowLevel { get; set; } = null!;

    public void Show(SampleViewModel model, SampleHero hero)
    {
        (_model, _hero) = (model, hero);
        _bindings.Dispose();
        RowIcon.Sprite = Host.Assets.Load<Sprite>($"Art/UI/UISprites/Gallery/{hero.Icon}");
        RowName.Content = hero.Name;
        _bindings.Show(hero, h => $"Lv {h.Level}", text => RowLevel.Content = text);
    }

    protected override void OnCreate() => Owner.Get<Button>()!.Clicked += () => _model!.Selected = _hero;

    protected override void OnDestroy() => _bindings.Dispose();
}
