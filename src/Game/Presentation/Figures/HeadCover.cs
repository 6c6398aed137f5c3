namespace Hexbond.Game.Presentation.Figures;

/// <summary>What covers a head. One thing only, so that two can't clash.</summary>
public enum HeadCover
{
    Hair,
    Helm,
    Hood,

    /// <summary>High and pointed, with a broad brim.</summary>
    Hat,
    TopHat,

    /// <summary>Woven, broad and nearly flat.</summary>
    StrawHat,

    /// <summary>Close to the head, without a brim.</summary>
    Cap,
    Mushroom,

    /// <summary>A cooking pot, upside down.</summary>
    Pot,
    Bell,
    Bald,
}
