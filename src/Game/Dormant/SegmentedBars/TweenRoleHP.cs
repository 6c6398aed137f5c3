using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Game.Dormant.SegmentedBars;

/// <summary>
/// A hero's bar: one segment with a shield, a text, a warning, and a mark on hit points that are only lent.
/// </summary>
public sealed class TweenRoleHP : TweenBase
{
    public Image FillTransImage { get; set; } = null!;

    public Image TweenTransImage { get; set; } = null!;

    public Image ShieldTransImage { get; set; } = null!;

    public Image? HpVirtual { get; set; }

    /// <summary>Fills from the bar's other end, to where the lent hit points begin.</summary>
    public Image? HpVirtualMask { get; set; }

    /// <summary>Shown while the bar is nearly empty.</summary>
    public SceneObject? HPWarming { get; set; }

    public float WarningThreshold { get; set; } = 0.15f;

    public Text ValueText { get; set; } = null!;

    /// <summary>How much of the value is only lent.</summary>
    [NotAuthored]
    public int VirtualValue
    {
        get;
        set
        {
            field = value;
            if (HpVirtual is null || HpVirtualMask is null)
                return;
            HpVirtual.FillAmount = (float)DestValue / MaxValue;
            HpVirtualMask.FillAmount = (float)(value + MaxValue - DestValue) / MaxValue;
            SetDestValueText();
        }
    }

    public override void InitBar(string logInfo)
    {
        InitFull();
        base.InitBar(logInfo);
    }

    /// <summary>Shows another hero at once.</summary>
    public void ChangeEntity(string logInfo, int cur, int max, int shield, int virtualValue)
    {
        LogInfoTest = logInfo;
        ChangeEntity(cur, max, shield, per: max);
        UpdateBloodBarShield();
        VirtualValue = virtualValue;
    }

    protected override void SetFillValueOnView()
    {
        FillTransImage.FillAmount = FillValue;
        HPWarming?.Active = FillValue <= WarningThreshold && (float)DestValue / MaxValue <= WarningThreshold;
    }

    protected override void SetTweenValueOnView() => TweenTransImage.FillAmount = TweenValue;

    protected override void SetShieldFillValueOnView() => ShieldTransImage.FillAmount = ShieldFillValue;

    protected override void SetDestValueText()
    {
        var own = HpVirtual is null || HpVirtualMask is null ? DestValue : DestValue - VirtualValue;
        ValueText.Content = FormattableString.Invariant($"{own}/{MaxValue}");
    }
}
