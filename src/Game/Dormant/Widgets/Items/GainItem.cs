using System.Globalization;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Templates;
using Hexbond.Engine.Timing;
using Hexbond.Engine.Tweening;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game.App;

namespace Hexbond.Game.Dormant.Widgets.Items;

/// <summary>A line that says what the player has gained, and can fade itself out.</summary>
public sealed class GainItem : AppComponent
{
    private const double StaySeconds = 2;
    private const double FadeSeconds = 0.5;

    private Action? _action;
    private Tween? _tween;
    private int _callCount;

    [Child]
    public Image Icon { get; set; } = null!;

    [Child]
    public Text NameText { get; set; } = null!;

    [Child]
    public Text CountText { get; set; } = null!;

    private CanvasGroup CanvasGroup => Owner.GetOrAddComponent<CanvasGroup>();

    public void Init(string path, string name, int count, Color nameColor)
    {
        // An item that waits, fades or has faded out may be used again.
        BreakOff();
        CanvasGroup.Alpha = 1;
        (NameText.Content, NameText.Color) = (name, nameColor);
        CountText.Content = count.ToString(CultureInfo.InvariantCulture);
        GameEntry.Forget(SetIcon(path));
        Owner.Active = true;
    }

    public async Task SetIcon(string path) =>
        Icon.Sprite = await GameEntry.Resource.LoadAssetAsync<Sprite>(AssetUtility.GetUISprite(path));

    /// <summary>Sets what is called when the item is gone.</summary>
    public void SetAction(Action? action) => _action = action;

    /// <summary>A routine: the item stays a while, and then fades out.</summary>
    public IEnumerable<Wait> BeforeDisable()
    {
        var call = BreakOff();
        yield return Wait.Seconds(StaySeconds);
        if (call != _callCount)
            yield break;
        _tween = Host.Tweens.Fade(CanvasGroup, 0, FadeSeconds).Ease(Ease.Linear).OnComplete(() =>
        {
            Owner.Active = false;
            _action?.Invoke();
        });
    }

    private int BreakOff()
    {
        _tween?.Kill();
        return ++_callCount;
    }
}
