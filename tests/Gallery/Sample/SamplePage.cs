using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Gallery.Shell;

namespace Hexbond.Gallery.Sample;

/// <summary>Opens the sample window by its asset path.</summary>
public sealed class SamplePage : GalleryPage
{
    public SampleViewModel Model { get; } = new();

    [Child]
    public Button OpenWindow { get; set; } = null!;

    protected override void OnCreate() => OpenWindow.Clicked += Open;

    private void Open() => Host.Assets.Load<SceneObject>("Art/UI/UIForms/Gallery/SampleWindow")!
        .Instantiate(Owner).Get<SampleWindow>()!.Bind(Model);
}
