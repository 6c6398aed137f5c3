using System.Numerics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.Tweening;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Game.Presentation.Bars;

/// <summary>Names a skill over its hero's bar for a moment. No bar or number covers it.</summary>
public sealed class SkillPlate : Component
{
    private const float Seconds = 1.4f;
    private const float PopSeconds = 0.12f;

    /// <summary>Beside the name and above the bar, in design pixels.</summary>
    private static readonly Vector2 Margin = new(13, 3);

    private float _secondsLeft;

    [Child]
    public Text SkillName { get; set; } = null!;

    public Image Back => Owner.Get<Image>()!;

    private RectTransform Rect => Owner.Get<RectTransform>()!;

    public void Show(string name)
    {
        Owner.Active = true;
        Owner.SiblingIndex = int.MaxValue;
        SkillName.Content = name;
        Rect.SizeDelta = Rect.SizeDelta with { X = SkillName.PreferredSize.X + 2 * Margin.X };
        _secondsLeft = Seconds;
    }

    public void Hide() => Owner.Active = false;

    /// <summary>Once a frame: pops up and shrinks away, and stays inside the screen for a hero at its edge.</summary>
    internal void Follow(Vector2 barTop)
    {
        if (!Owner.Active)
            return;
        _secondsLeft -= Host.Clock.DeltaTime;
        if (_secondsLeft <= 0)
        {
            Hide();
            return;
        }

        var fromAnEnd = MathF.Min(_secondsLeft, Seconds - _secondsLeft);
        Transform.LocalScale = new Vector3((float)Ease.CubicOut(MathF.Min(1, fromAnEnd / PopSeconds)));
        var reach = MathF.Max(0, (UISystem.DesignSize.X - Rect.Size.X) / 2);
        Transform.LocalPosition = new Vector3(Math.Clamp(barTop.X, -reach, reach), barTop.Y + Margin.Y, 0);
    }
}
