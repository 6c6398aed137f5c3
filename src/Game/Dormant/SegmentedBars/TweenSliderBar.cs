using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Game.Dormant.SegmentedBars;

/// <summary>A bar whose main fill is the <see cref="Slider"/> on its own object.</summary>
public abstract class TweenSliderBar : TweenBase
{
    private Slider? _slider;

    public RectTransform FillTrans { get; set; } = null!;

    public RectTransform TweenTrans { get; set; } = null!;

    [NotAuthored]
    public float SliderValue
    {
        get => _slider?.Value ?? 0;
        set => _slider?.Value = value;
    }

    public override void InitBar(string logInfo)
    {
        _slider = Owner.Get<Slider>();
        InitFull();
        base.InitBar(logInfo);
    }

    protected override void SetFillValueOnView() => SliderValue = FillValue;

    protected override void SetTweenValueOnView() => TweenTrans.Owner.Get<Image>()!.FillAmount = TweenValue;
}
