namespace Hexbond.Game.Screens.Frontend.Guide;

/// <summary>
/// One step of the tutorial. It waits for a tap anywhere if its row says nothing else, and then allows no other move.
/// </summary>
/// <param name="Number">What account and server call it.</param>
/// <param name="Name">What the log calls it.</param>
/// <param name="Show">Fills the overlay; steps that pass by themselves do their work here.</param>
internal sealed record GuideStep(int Number, string Name, Action<GuideViewModel> Show)
{
    /// <summary>The fetter that the player has to tap.</summary>
    public int? Fetter { get; init; }

    /// <summary>The swap that the player has to make.</summary>
    public GuideSwap? Swap { get; init; }

    /// <summary>Whether a press on Ready ends the selection.</summary>
    public bool AllowsReady { get; init; }

    /// <summary>
    /// Whether a tap, or the move that the step waits for, leads to the next one. The others end with their overlay.
    /// </summary>
    public bool GoesOnByTap { get; init; } = true;
}

/// <summary>A hero that has to be dragged to a slot of the line-up.</summary>
/// <param name="Hero">The hero's id.</param>
/// <param name="Slot">Where he has to go.</param>
/// <param name="From">The object at which the hand that shows the drag begins.</param>
/// <param name="To">The object at which it ends.</param>
internal sealed record GuideSwap(int Hero, int Slot, string From, string To);
