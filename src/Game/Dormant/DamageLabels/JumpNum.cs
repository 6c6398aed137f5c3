using System.Globalization;
using System.Numerics;
using Hexbond.Engine.Animation;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.Timing;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Game.Dormant.DamageLabels;

/// <summary>A number that jumps as its animator says, and then goes back to its pool.</summary>
public sealed class JumpNum : Component
{
    private const double ShownSeconds = 0.75;

    private JumpNumPool _ownerPool = null!;

    [Child]
    public Text Txt { get; set; } = null!;

    public int MinFont { get; set; }

    public int MaxFont { get; set; }

    /// <summary>How much value makes one point of font size.</summary>
    public int MaxFontValue { get; set; } = 1;

    public Color SkillDamageColor { get; set; }

    public Color APDamageColor { get; set; }

    public Color BuffDamageColor { get; set; }

    public Color CureDamageColor { get; set; }

    private TweenAnimator Animator => Owner.Get<TweenAnimator>()!;

    private CanvasGroup TxtGroup => Owner.Get<CanvasGroup>()!;

    public void Init(JumpNumPool ownerPool) => _ownerPool = ownerPool;

    /// <summary>Shows the number one unit of the UI below an anchor.</summary>
    public void Show(JumpUpdateInfo info, Transform anchor)
    {
        Txt.Size = (int)Math.Clamp((float)info.JumpVal / MaxFontValue, MinFont, MaxFont);
        Transform.Position = anchor.Position - Vector3.UnitY;
        TxtGroup.Alpha = 1;
        if (StateOf(info.JumpAni) is { } state)
            Animator.Play(state);

        var value = info.JumpVal.ToString(CultureInfo.InvariantCulture);
        (Txt.Content, Txt.Color) = info.JumpType switch
        {
            JumpNumTypeEnum.Damage => (value, SkillDamageColor),
            JumpNumTypeEnum.APDamage => (value, APDamageColor),
            JumpNumTypeEnum.BuffDamage => (value, BuffDamageColor),
            JumpNumTypeEnum.Cure => ($"+{value}", CureDamageColor),
            JumpNumTypeEnum.Miss => ("Miss", CureDamageColor),
            _ => (Txt.Content, Txt.Color),
        };
        Host.Routines.Start(Recycle(), Owner);
    }

    public IEnumerable<Wait> Recycle()
    {
        yield return Wait.Seconds(ShownSeconds);
        TxtGroup.Alpha = 0;
        Animator.Play("Empty");
        _ownerPool.PushOne(this);
    }

    private static string? StateOf(JumpNumAniEnum animation) => animation switch
    {
        JumpNumAniEnum.LeftCurve => "JumpLeft",
        JumpNumAniEnum.RightCurve => "JumpRight",
        JumpNumAniEnum.CenterUp => "JumpCenter",
        _ => null,
    };
}

/// <summary>What a <see cref="JumpNum"/> shows, and how it jumps.</summary>
public sealed record JumpUpdateInfo(int JumpVal, JumpNumTypeEnum JumpType, JumpNumAniEnum JumpAni);

public enum JumpNumTypeEnum
{
    None = 0,
    Damage = 1,
    APDamage = 2,
    BuffDamage = 3,
    Cure = 4,
    Miss = 5,
}

public enum JumpNumAniEnum
{
    None = 0,
    LeftCurve = 1,
    RightCurve = 2,
    CenterUp = 3,
}
