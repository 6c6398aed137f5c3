using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Gallery.Shell;

public sealed class GalleryRow : Component
{
    private Type? _page;
    private Action<Type>? _open;

    [Child]
    public Text RowTitle { get; set; } = null!;

    public void Show(Type page, Action<Type> open)
    {
        (_page, _open) = (page, open);
        RowTitle.Content = GalleryPage.TitleOf(page);
    }

    protected override void OnCreate() => Owner.Get<Button>()!.Clicked += () => _open?.Invoke(_page!);
}
