using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Gallery.Shell;

namespace Hexbond.Gallery.Controls;

/// <summary>Titles, numbers, colored parts, and a bubble that grows with what is said in it.</summary>
public sealed class TextsPage : GalleryPage
{
    private const string Said = "This bubble is as high as its text. 气泡会随着文字一起变高，每一行都在合适的地方折断，标点不会落在行首。";

    [Child]
    public Text Growing { get; set; } = null!;

    protected override void OnUpdate() =>
        Growing.Content = Said[..Math.Min(Said.Length, 12 + (int)(Host.Clock.Time * 12) % (Said.Length + 40))];
}
