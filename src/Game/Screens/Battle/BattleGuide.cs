using Hexbond.Engine.Scenes;
using Hexbond.Game.App;
using Hexbond.Game.Online.Account;
using Hexbond.Game.Screens.Frontend.Guide;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Match;

namespace Hexbond.Game.Screens.Battle;

/// <summary>
/// What the tutorial lets a player do on the battle's screens at each guide step, and what moves it on.
/// </summary>
internal sealed class BattleGuide(GameEntry gameEntry)
{
    /// <summary>The tutorial's flow; null in an online match.</summary>
    public FightSystemSingle? Tutorial => gameEntry.Game.GetSystem<FightSystemSingle>();

    /// <summary>The one swap that the guide asks for now, if any.</summary>
    public GuideSwap? Swap => Step?.Swap;

    /// <summary>True until the player has been taught to release a skill.</summary>
    public bool IsBeforeSkills =>
        Tutorial is not null && !Role.IsGuided && Role.GuideStep <= GuideSteps.SkillLesson;

    private RoleService Role => gameEntry.Role;

    private GuideStep? Step => GuideSteps.Find(Role.GuideStep);

    /// <summary>Whether the guide ever asks for a tap on this fetter.</summary>
    public static bool Teaches(int fetterID) => GuideSteps.All.Any(step => step.Fetter == fetterID);

    /// <summary>Opens the lesson that belongs to this selection, and reports that the player has come so far.</summary>
    public void BeginSelection(SceneObject window)
    {
        if (Role.IsGuided || Tutorial is null)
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

    /// <returns>False when the guide is waiting for another fetter.</returns>
    public bool TapFetter(int fetterID)
    {
        if (Tutorial is null)
            return true;
        if (Step?.Fetter is not { } asked)
            return Teaches(fetterID);
        if (fetterID != asked)
            return false;
        Role.GuideViewModel?.BGClick();
        return true;
    }

    public void PressReady()
    {
        if (Step is not { AllowsReady: true })
            return;
        Tutorial!.LeaveSelectState();
        Role.GuideViewModel?.Close();
    }

    /// <summary>Stops the clock on the card of the lesson's hero, whose mana is full.</summary>
    /// <returns>Whether the lesson has opened.</returns>
    public bool OpenSkillLesson(int heroID, SceneObject card)
    {
        if (!IsBeforeSkills || Role.GuideStep != GuideSteps.SkillLesson || heroID != GameCfg.FirstRoundSelf[1])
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
        if (IsBeforeSkills)
            Role.GuideStep = GuideSteps.SkillLesson + 1;
    }
}
