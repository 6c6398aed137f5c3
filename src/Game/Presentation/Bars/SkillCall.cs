using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game.Presentation.Figures;
using Hexbond.Simulation.Battle.Units.Heroes;

namespace Hexbond.Game.Presentation.Bars;

/// <summary>Tells for a moment who casts which skill, and whom it hits.</summary>
public sealed class SkillCall : Component
{
    private const float Seconds = 2;
    private const float FadeSeconds = 0.15f;

    private readonly List<HeroEntity> _hit = [];

    [Child] public HeadBadge Caster { get; set; } = null!;
    [Child] public Text SkillName { get; set; } = null!;
    [Child] public SceneObject Hit { get; set; } = null!;
    [Child("target")] public List<HeadBadge> Targets { get; set; } = [];

    /// <summary>Null while nothing is shown.</summary>
    public HeroEntity? Hero { get; private set; }

    public float SecondsLeft { get; private set; }

    public void Show(HeroEntity hero, string skill)
    {
        (Hero, SecondsLeft) = (hero, Seconds);
        _hit.Clear();
        (Owner.Active, Hit.Active) = (true, false);
        SkillName.Content = skill;
        Caster.Show(hero, FigureFactory.LookOf(Host, hero)!.SkillColor);
    }

    /// <summary>Each hero is shown once, however often the skill hits it.</summary>
    public void AddTarget(HeroEntity target, bool isOwn)
    {
        SecondsLeft = Seconds;
        if (_hit.Count == Targets.Count || _hit.Contains(target))
            return;
        _hit.Add(target);
        Hit.Active = true;
        Targets[_hit.Count - 1].Show(target, BattleFigure.SideColor(isOwn));
        foreach (var (index, badge) in Targets.Index())
            badge.Owner.Active = index < _hit.Count;
    }

    protected override void OnUpdate()
    {
        SecondsLeft -= Host.Clock.DeltaTime;
        Owner.Get<CanvasGroup>()!.Alpha = Math.Clamp(SecondsLeft / FadeSeconds, 0, 1);
        if (SecondsLeft > 0)
            return;
        Hero = null;
        Owner.Active = false;
    }
}
