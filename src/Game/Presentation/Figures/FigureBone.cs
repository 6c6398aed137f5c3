namespace Hexbond.Game.Presentation.Figures;

/// <summary>The bones of a toy figure, parents first.</summary>
public enum FigureBone
{
    /// <summary>The whole figure, on the ground between its feet.</summary>
    Body,
    Hips,
    Chest,
    Head,
    Skirt,
    ArmR,
    ForeR,
    HandR,
    GearR,
    LegR,
    ShinR,
    FootR,
    WingR,
    ArmL,
    ForeL,
    HandL,
    GearL,
    LegL,
    ShinL,
    FootL,
    WingL,
    Cape,
    CapeEnd,

    /// <summary>What swings behind a head: long hair, a plume, the tip of a hat.</summary>
    Tail,

    /// <summary>The middle of a bow's string.</summary>
    Nock,
}
