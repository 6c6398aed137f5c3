using System.Globalization;
using System.Numerics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.Tweening;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Game.Screens.Battle;

/// <summary>
/// A number that rolls like an odometer: the old one leaves at the top as the new one comes from below.
/// </summary>
public sealed class NumberScrollAnimation : Component
{
    private const double RollSeconds = 0.8;

    private Vector3 _shownAt;
    private Vector3 _waitingAt;
    private Tween? _roll;

    /// <summary>The seconds before a roll begins, for a window that still grows when it asks for one.</summary>
    public float Delay { get; set; }

    /// <summary>The text that is seen, and the one that waits a line below it.</summary>
    [Child("Number")]
    public List<Text> TextList { get; set; } = [];

    public void PlayAnimation(int num)
    {
        _roll?.Kill(complete: true);
        (_shownAt, _waitingAt) = (TextList[0].Transform.LocalPosition, TextList[1].Transform.LocalPosition);
        TextList[1].Content = num.ToString(CultureInfo.InvariantCulture);
        _roll = Host.Tweens.Sequence()
            .Append(Roll(TextList[0], _shownAt + (_shownAt - _waitingAt)))
            .Join(Roll(TextList[1], _shownAt))
            .OnComplete(SwitchPos)
            .Delay(Delay)
            .OwnedBy(Owner);
    }

    public void SetFirstText(int num)
    {
        _roll?.Kill(complete: true);
        TextList[0].Content = num.ToString(CultureInfo.InvariantCulture);
    }

    private Tween Roll(Text text, Vector3 to) =>
        Host.Tweens.MoveLocal(text.Transform, to, RollSeconds).Ease(Ease.QuarticOut);

    private void SwitchPos()
    {
        TextList.Reverse();
        TextList[0].Transform.LocalPosition = _shownAt;
        TextList[1].Transform.LocalPosition = _waitingAt;
    }
}
