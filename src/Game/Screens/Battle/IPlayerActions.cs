using Hexbond.Engine.Scenes;
using Hexbond.Simulation.Battle.LineUps;
using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Battle.Units.Heroes;

namespace Hexbond.Game.Screens.Battle;

/// <summary>
/// What the player can do in a match. The battle's screens ask and tell only this, and don't know who is behind it.
/// </summary>
public interface IPlayerActions
{
    /// <summary>What he can do in the current game.</summary>
    static IPlayerActions Of(GameEntry gameEntry) =>
        gameEntry.Game.BaseWorld is LevelWorld ? new TutorialActions(gameEntry) : new OnlineActions(gameEntry);

    /// <summary>Whether the selection ends by itself.</summary>
    bool HasTimeLimit => true;

    /// <summary>Whether the selection explains its heroes, and the fetters of a round.</summary>
    bool CanLookUp => true;

    bool CanUseAutoSkill => true;

    /// <summary>False until the player has been taught to release a skill.</summary>
    bool KnowsSkills => true;

    bool CanDrag(int heroID) => true;

    bool CanDropOn(int slot) => true;

    /// <summary>Swaps two slots of the line-up, which the cards show already.</summary>
    void Swap(int posIndex1, int posIndex2);

    /// <summary>Says that the player is ready, or takes that back.</summary>
    void PressReady();

    /// <returns>Whether the fetter shows where its heroes stand.</returns>
    bool TapFetter(int fetterID) => true;

    void ReleaseSkill(HeroEntity hero);

    void SetAutoSkill(bool isAutoSkill) { }

    /// <inheritdoc cref="Online.Room.StoredRejoinPoint.GetOrder"/>
    int[] GetLastOrder(IReadOnlyList<TeamMember> lineUp) => [];

    // What follows is for the tutorial's lessons. Online there are none.

    /// <summary>The selection has opened in this window.</summary>
    void BeginSelection(SceneObject window) { }

    /// <summary>A hero's mana is full, as his card shows.</summary>
    /// <returns>Whether a lesson has opened, which waits for a press on the card.</returns>
    bool OpenSkillLesson(int heroID, SceneObject card) => false;

    void CloseSkillLesson() { }

    /// <summary>A round is over, and its result is about to open.</summary>
    void EndRound() { }
}
