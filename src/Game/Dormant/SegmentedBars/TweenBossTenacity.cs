using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI;

namespace Hexbond.Game.Dormant.SegmentedBars;

/// <summary>A boss's tenacity: a marker shows the tip while it falls, and when it breaks it is full again.</summary>
public sealed class TweenBossTenacity : TweenSliderBar
{
    public RectTransform TipBar { get; set; } = null!;

    public float TipBarOffset { get; set; }

    [NotAuthored]
    public override int DestValue
    {
        set
        {
            if (value == 0)
                Refill();
            else
                base.DestValue = value;
        }
    }

    public void SetTipBar()
    {
        if (DestValue != MaxValue)
            TipBar.Owner.Active = true;
        TipBar.AnchoredPosition = TipBar.AnchoredPosition with { X = FillTrans.Size.X * FillValue + TipBarOffset };
    }

    protected override void SetFillValueOnView()
    {
        base.SetFillValueOnView();
        SetTipBar();
    }

    protected override void OnTweenCompleted()
    {
        base.OnTweenCompleted();
        TipBar.Owner.Active = false;
    }

    protected override void OnEnable() => ResetDelay();
}
