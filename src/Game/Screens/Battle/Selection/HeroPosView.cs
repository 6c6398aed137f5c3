using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI;

namespace Hexbond.Game.Screens.Battle.Selection;

/// <summary>One slot of the line-up on the selection's board, and the card that stands on it.</summary>
public sealed class HeroPosView : Component
{
    /// <summary>Marks the area of a position on which a card can be dropped.</summary>
    public const string Tag = "ModelPos";

    private HeroSelectViewModel _selection = null!;

    [Child] public SceneObject ChooseFX { get; set; } = null!;
    [Child] public CanvasGroup GoldBaseFX { get; set; } = null!;
    [Child] public CanvasGroup LighrtFX { get; set; } = null!;

    /// <summary>Shows that the dragged card would change places with this one.</summary>
    [Child] public SceneObject DropMark { get; set; } = null!;

    public int PosIndex { get; private set; }
    public HeroSpriteView HeroSprite { get; private set; } = null!;

    /// <summary>Whether a card may be dropped here.</summary>
    public bool TakesDrops => _selection.Actions.CanDropOn(PosIndex);

    /// <summary>The fetters of the hero who stands here.</summary>
    public IReadOnlyList<int> FetterIDArr => HeroSprite.Hero.Fetter;

    public void Init(HeroPosViewModel viewModel, int posIndex, HeroSpriteView card, HeroSelectWindow window)
    {
        (_selection, PosIndex) = (window.ViewModel, posIndex);
        SetHeroSprite(card);
        card.ShowSprite(viewModel.UnitData.HeroModel.Id, _selection);
    }

    public void SetChooseFX(bool isOn)
    {
        ChooseFX.Active = isOn;
        GoldBaseFX.Alpha = LighrtFX.Alpha = isOn ? 1 : 0;
    }

    /// <summary>Exchanges cards with another position. A highlight goes with its hero.</summary>
    /// <param name="other">Where the card comes from.</param>
    /// <param name="send">Whether the match is to be told.</param>
    public void SwitchHeroPos(HeroPosView other, bool send)
    {
        if (send && !TakesDrops)
            return;
        var (own, isChosen) = (HeroSprite, ChooseFX.Active);
        SetHeroSprite(other.HeroSprite);
        SetChooseFX(other.ChooseFX.Active);
        other.SetHeroSprite(own);
        other.SetChooseFX(isChosen);
        if (send)
            _selection.SendSwitchPos(PosIndex, other.PosIndex);
    }

    public void SetHeroSprite(HeroSpriteView card)
    {
        HeroSprite = card;
        card.SetHeroPosView(this);
    }
}
