namespace Hexbond.Game.Screens.Frontend.Guide;

/// <summary>The steps of the tutorial that the menu and the server know by number.</summary>
public static class GuideSteps
{
    public const int FirstSelection = 2;

    /// <summary>The line-up is done, and only the ready button is left to press.</summary>
    public const int Ready = 29;

    public const int FirstMatch = 35;
    public const int Finished = 36;

    /// <summary>
    /// Whether the step can go on by a tap, or by a move that counts as one. The others end with their overlay.
    /// </summary>
    public static bool GoesOnByTap(int step) =>
        step is >= 0 and < FirstMatch and not (5 or 6 or 11 or 17 or 21 or 29);
}
