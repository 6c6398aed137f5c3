using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Game.Dormant.Screens.Lobby;

/// <summary>The pictures of a card that shows how near a hero is to its next level, for its owner to fill.</summary>
public sealed class HeroUpgradeCard : Component
{
    [Child]
    public Image HeroIcon { get; set; } = null!;

    [Child]
    public Image HeroBoxImg { get; set; } = null!;

    [Child]
    public Image Progress { get; set; } = null!;

    [Child]
    public Image Arrow { get; set; } = null!;
}
