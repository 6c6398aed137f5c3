namespace Hexbond.Game.Presentation.Figures;

/// <summary>What covers a head. One thing only, so that two can't clash.</summary>
public enum HeadCover
{
    Hair,
    Helm,
    Hood,
    Hat,
}
