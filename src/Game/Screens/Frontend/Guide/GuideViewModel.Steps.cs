using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI;
using Hexbond.Simulation.Battle.Match;

namespace Hexbond.Game.Screens.Frontend.Guide;

// What each step shows and does. The hole and the tip stay where they are until a step moves them.
public sealed partial class GuideViewModel
{
    private static readonly Color DimColor = new(0, 0, 0, 0.75f);
    private static readonly Vector2 BelowResult = new(0, 200);
    private static readonly Vector2 AboveCards = new(0, 400);
    private static readonly Vector3 FingerOffset = new(0.5f, 0, 0);
    private static readonly Vector3 ArrowOffset = new(1, 0, 0);

    private static readonly (string Line, string Marker)[] Bands =
        [("GuideLine_1", "diyihuihe"), ("GuideLine_2", "dierhuihe"), ("GuideLine_3", "disanhuihe")];

    private FightSystemSingle Flow => (FightSystemSingle)GameEntry.Game.Flow!;

    public void SetTipsByGuideStep(int step)
    {
        ResetOverlay();
        switch (step)
        {
            // In the menu.
            case 0: Say("new1"); break;
            case 1: Say("new2").Finger(Obj1, Vector3.Zero).PassTouches(); break;

            // The first round: line-up, skill and score.
            case 2: Say("new3").Spotlight(Obj1); break;
            case 3: Say("new5").Spotlight(Obj1).Arrow(Obj2, "new4"); break;
            case 4: Say("new6").Spotlight(Obj1); break;
            case 5 or 17: StartRound(); break;
            case 6: Say("new9", AboveCards).Spotlight(Obj1).PassTouches(); break;
            case 7: Say("new10", BelowResult); break;
            case 8: Say("new11"); break;
            case 9: Say("new12").Spotlight(Find("score_guide")).CountOnePoint(); break;
            case 10: Say("new13").Dim(); break;
            case 11 or 21: StartSelection(); break;

            // The second round: a banner and a swap.
            case 12: Say("new14").Spotlight(Obj1); break;
            case 13 or 25: Silent().AskForClick(Find("fetter5103")); break;
            case 14: Say("new15").AskForDrag(Obj1); break;
            case 15: BGClick(); break;
            case 16: Say("new16").Spotlight(Obj1); break;
            case 18: Say("new17", BelowResult); break;
            case 19: Say("new18", BelowResult); break;
            case 20: Say("new19", BelowResult); break;

            // A whole fight.
            case 22: Say("new20").Dim(); break;
            case 23: Silent().AskForClick(Find("fetter5101")); break;
            case 24: Silent().AskForDrag(Find("bg_guid_2")); break;
            case 26: Silent().AskForDrag(Find("bg_guid")); break;
            case 27: Say("new21").ShowBands(); break;
            case 28: Say("new22").Spotlight(null); break;
            case 29: Silent().AskForReady(Find("btnReady")); break;
            case 30: Say("new24", BelowResult); break;
            case 31: Say("new25", BelowResult); break;
            case 32: Say("new26", BelowResult); break;
            case 33: LeaveTutorial(); break;

            // In the menu again. A player who quits at the reward comes back behind it.
            case 34:
                Say("new30");
                GameEntry.Forget(Role.SendGuideStep(isGuided: false, GuideSteps.FirstMatch));
                break;
            case GuideSteps.FirstMatch:
                Role.RewardHeroViewModel?.Close();
                Say("new31").AskForClick(Find("btnFightGuide"));
                break;
        }
    }

    private void ResetOverlay()
    {
        StartFingerDragAnim.Raise(false);
        (MaskColor, TipAlpha, FingerAlpha, ArrowAlpha, BGBlocksRaycasts) = (Color.Clear, 1, 0, 0, true);
        foreach (var band in BandMasks)
            band.Owner.Active = false;
    }

    private GuideViewModel Say(string key, Vector2? position = null)
    {
        (GuideTips, TipLocalPostion) = (GameEntry.Language.LOC_TEXT(key), position ?? TipLocalPostion);
        return this;
    }

    private GuideViewModel Silent()
    {
        TipAlpha = 0;
        return this;
    }

    private void Dim() => MaskColor = DimColor;

    private void PassTouches() => BGBlocksRaycasts = false;

    private GuideViewModel Spotlight(SceneObject? target)
    {
        SetUIGuideTarget.Raise(target);
        Dim();
        return this;
    }

    private GuideViewModel Finger(SceneObject? target, Vector3 offset)
    {
        if (target is not null)
            (FingerPosition, FingerAlpha) = (target.Transform.Position + offset, 1);
        return this;
    }

    private GuideViewModel Arrow(SceneObject? target, string key)
    {
        ArrowText = GameEntry.Language.LOC_TEXT(key);
        if (target is not null)
            (ArrowPosition, ArrowAlpha) = (target.Transform.Position + ArrowOffset, 1);
        return this;
    }

    private void AskForClick(SceneObject? target) => Spotlight(target).Finger(target, FingerOffset).PassTouches();

    private void AskForDrag(SceneObject? area)
    {
        Spotlight(area).PassTouches();
        StartFingerDragAnim.Raise(true);
    }

    private void AskForReady(SceneObject? button)
    {
        Spotlight(button).Arrow(button, "new23").PassTouches();
        Flow.ResetFightInfo();
    }

    private void CountOnePoint()
    {
        ScoreAlpha = 1;
        StartScoreAnim.Raise(1);
    }

    /// <summary>Dims each round's row but for its marker. The middle band reaches down to the last.</summary>
    private void ShowBands()
    {
        foreach (var (mask, (line, marker)) in BandMasks.Zip(Bands))
        {
            if (Find(line) is not { } top)
                continue;
            mask.Owner.Active = true;
            mask.Transform.Position = top.Transform.Position;
            mask.SetTarget(Find(marker)?.Get<RectTransform>());
        }

        var (middle, last) = (BandMasks[1].RectTransform, BandMasks[2].RectTransform);
        middle.SizeDelta = new Vector2(0, middle.AnchoredPosition.Y - last.AnchoredPosition.Y);
    }

    private void StartRound()
    {
        Silent().Flow.LeaveSelectState();
        Close();
    }

    private void StartSelection()
    {
        Silent().Flow.EnterSelectState();
        Flow.CloseRoundResult();
        Close();
    }

    private void LeaveTutorial()
    {
        Silent().Flow.CloseFightWindow();
        GameEntry.Game.LoadLoadingWindow();
        Close();
        Role.FirstSignIn = true;
    }
}
