using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Engine.UI.Windows;

namespace Hexbond.Game.Dormant.Widgets.Items;

/// <summary>Marks a page of cards in a layout.</summary>
public sealed class CardPage : Component;

/// <summary>An item of a <see cref="ListView"/> that is nothing but an icon.</summary>
public sealed class CopyRewardItem : Component
{
    [Child]
    public Image Icon { get; set; } = null!;

    public void SetIcon(Sprite? sprite) => Icon.Sprite = sprite;
}

/// <summary>An item that is nothing but a text.</summary>
public sealed class TestItemView : UIView
{
    [Child]
    public Text Value { get; set; } = null!;

    public void Init(string text) => Value.Content = text;
}
