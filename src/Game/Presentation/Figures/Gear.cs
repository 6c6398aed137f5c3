namespace Hexbond.Game.Presentation.Figures;

/// <summary>What a hand can hold.</summary>
public enum Gear
{
    None,
    Sword,
    Dagger,
    Axe,
    Staff,
    Bow,
    Shield,
    Hammer,
    Spear,
    Scythe,
    Sickle,
    Pan,
    Brush,
    Lantern,
    Umbrella,
    Gun,
    Book,
    Drum,
    Barrel,
}
