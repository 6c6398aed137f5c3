using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Gallery.Shell;
using Hexbond.Game.App.Windows;

namespace Hexbond.Gallery.Sample;

/// <summary>Opens the sample window by its asset path.</summary>
public sealed class SamplePage : GalleryPage
{
    public SampleViewModel Model => field ??= new SampleViewModel(GameEntry);

    [Child]
    public Button OpenWindow { get; set; } = null!;

    protected override void OnCreate() => OpenWindow.Clicked += Open;

    private void Open() => GameEntry.Forget(GameEntry.UI.OpenWindowOnce<SampleWindow>("Gallery/SampleWindow", Model));
}
