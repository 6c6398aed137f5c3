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
}
