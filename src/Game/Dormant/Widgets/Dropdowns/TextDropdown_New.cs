using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Game.Dormant.Widgets.Dropdowns;

/// <summary>A dropdown that reports when its list opens and closes.</summary>
public sealed class TextDropdown_New : Dropdown
{
    private SceneObject? _list;
    private Action<List<SceneObject>?>? _onDropdownShow;
    private Action? _onDropdownHide;

    /// <summary>Sets the one listener that gets the items when the player opens the list.</summary>
    public void AddAction(Action<List<SceneObject>?>? onShow) => _onDropdownShow = onShow;

    /// <summary>Sets the one listener that hears when the list closes, with or without a choice.</summary>
    public void AddActionHide(Action? onHide) => _onDropdownHide = onHide;

    /// <returns>The active items of the open list; null while there is none.</returns>
    public List<SceneObject>? GetDropdownItems() =>
        _list?.GetInChildren<ScrollView>()?.Content is { } content
            ? [.. content.Owner.Children.Where(item => item.Active)]
            : null;

    public override void Press()
    {
        Show();
        _onDropdownShow?.Invoke(GetDropdownItems());
    }

    protected override SceneObject CreateDropdownList(SceneObject template) =>
        _list = base.CreateDropdownList(template);

    protected override void DestroyBlocker(SceneObject blocker)
    {
        base.DestroyBlocker(blocker);
        _onDropdownHide?.Invoke();
    }
}
