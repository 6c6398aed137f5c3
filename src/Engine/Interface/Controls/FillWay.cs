namespace Hexbond.Engine.Interface.Controls;

/// <summary>How an image that isn't full is uncovered.</summary>
public enum FillWay
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,

    /// <summary>Like the hand of a clock, from the top.</summary>
    Clockwise,
}
