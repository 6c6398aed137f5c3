using System.Numerics;
using Hexbond.Engine.Binding;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.Tweening;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Gallery.Sample;

/// <summary>Shows how a window is made: its look is a file, its state a view model, and this ties the two together.</summary>
public sealed class SampleWindow : Component
{
    private readonly BindingSet _bindings = new();

    [Child]
    public Text Summary { get; set; } = null!;

    [Child]
    public TextInput SearchInput { get; set; } = null!;

    [Child]
    public ListView HeroList { get; set; } = null!;

    [Child]
    public Button TrainButton { get; set; } = null!;

    [Child]
    public Button CloseButton { get; set; } = null!;

    public void Bind(SampleViewModel model)
    {
        _bindings.Edit(model, m => m.Search, SearchInput);
        _bindings.Show(model, m => m.Found, found => HeroList.Show(found.Count, (row, index) => row.Get<SampleRow>()!.Show(model, found[index])));
        _bindings.Show(model, m => m.Chosen == null ? $"{m.Found.Count} heroes" : m.Chosen.Name, text => Summary.Content = text);
        _bindings.Click(TrainButton, model.TrainCommand);
        _bindings.Click(CloseButton, model.CloseCommand);
        _bindings.Handle(model.CloseRequest, Leave);
    }

    protected override void OnStart() => Fade(0, 1, 0.86f, 1, Ease.CubicOut);

    protected override void OnDestroy() => _bindings.Dispose();

    private void Leave() => Fade(1, 0, 1, 0.9f, Ease.CubicIn).OnComplete(Owner.Destroy);

    private Tween Fade(float fromAlpha, float toAlpha, float fromScale, float toScale, Func<double, double> ease)
    {
        var group = Owner.Get<CanvasGroup>()!;
        group.Interactable = toAlpha == 1;
        (group.Alpha, Transform.LocalScale) = (fromAlpha, new Vector3(fromScale));
        return Host.Tweens.Float(0, 1, 0.22, share =>
        {
            group.Alpha = float.Lerp(fromAlpha, toAlpha, share);
            Transform.LocalScale = new Vector3(float.Lerp(fromScale, toScale, share));
        }).Ease(ease).InRealTime().OwnedBy(Owner);
    }
}
