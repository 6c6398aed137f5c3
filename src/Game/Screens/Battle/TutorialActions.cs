using Hexbond.Engine.Scenes;
using Hexbond.Game.Online.Account;
using Hexbond.Game.Screens.Frontend.Guide;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Skills;

namespace Hexbond.Game.Screens.Battle;

/// <summary>
/// Allows only what the guide's step asks for, tells the tutorial's match at once, and moves the guide on.
/// </summary>
public sealed class TutorialActions(GameEntry gameEntry) : IPlayerActions
{
    public bool HasTimeLimit => false;

    public bool CanLookUp => false;

    public bool CanUseAutoSkill => false;

    public bool KnowsSkills => Role.IsGuided || Role.GuideStep > GuideSteps.SkillLesson;

    private RoleService Role => gameEntry.Role;

    private GuideStep? Step => GuideSteps.Find(Role.GuideStep);

    private FightSystemSingle Flow => gameEntry.Game.GetSystem<FightSystemSingle>()!;

    public bool CanDrag(int heroID) => Step?.Swap?.Hero == heroID;

    public bool CanDropOn(int slot) => Step?.Swap?.Slot == slot;

    public void Swap(int posIndex1, int posIndex2) => Flow.InputSwitchPosMsg(posIndex1, posIndex2);

    public void PressReady()
    {
        if (Step is not { AllowsReady: true })
            return;
        Role.GuideViewModel?.Hide(); // or its arrow would still be seen over the fight's cards
        Flow.LeaveSelectState();
        Role.GuideViewModel?.Close();
    }

    public bool TapFetter(int fetterID)
    {
        // Between its lessons, the fetters that the guide teaches can be tried out.
        if (Step?.Fetter is not { } asked)
            return GuideSteps.All.Any(step => step.Fetter == fetterID);
        if (fetterID != asked)
            return false;
        Role.GuideViewModel?.BGClick();
        return true;
    }

    public void ReleaseSkill(HeroEntity hero) => hero.GetComponent<HeroSkillComponent>()!.ReleaseSkillByInput();

    /// <summary>Opens the lesson that belongs to this selection, and reports that the player has come so far.</summary>
    public void BeginSelection(SceneObject window)
    {
        if (Role.IsGuided)
            return;
        var step = Role.GuideStep switch
        {
            < FightSystemSingle.SecondSelectionStep => GuideSteps.FirstSelection,
            < FightSystemSingle.ThirdSelectionStep => FightSystemSingle.SecondSelectionStep + 1,
            GuideSteps.Ready => GuideSteps.Ready,
            _ => FightSystemSingle.ThirdSelectionStep + 1,
        };
        if (step == GuideSteps.FirstSelection)
        {
            var guide = Role.GetGuideViewModel();
            (guide.Obj1, guide.Obj2) = (window.Find("bg1"), window.Find("fetter_1"));
            gameEntry.Forget(guide.Open());
        }
        else
        {
            Role.OpenGuideWidnow(window.Find("bg_guid"), step);
        }

        gameEntry.Forget(Role.SendGuideStep(isGuided: false, step));
    }

    /// <summary>Stops the clock on the card of the lesson's hero.</summary>
    public bool OpenSkillLesson(int heroID, SceneObject card)
    {
        if (Role.IsGuided || Role.GuideStep != GuideSteps.SkillLesson || heroID != GameCfg.FirstRoundSelf[1])
            return false;
        Role.OpenGuideWidnow(card);
        gameEntry.Host.Clock.TimeScale = 0;
        return true;
    }

    public void CloseSkillLesson()
    {
        gameEntry.Host.Clock.TimeScale = 1;
        Role.GuideViewModel?.Close();
    }

    /// <summary>If the lesson's hero fell before its mana was full, the guide goes on without the lesson.</summary>
    public void EndRound()
    {
        if (!KnowsSkills)
            Role.GuideStep = GuideSteps.SkillLesson + 1;
    }
}
