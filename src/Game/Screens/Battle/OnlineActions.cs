using Hexbond.Simulation.Battle.LineUps;
using Hexbond.Simulation.Battle.Units.Heroes;

namespace Hexbond.Game.Screens.Battle;

/// <summary>
/// Sends the player's actions to the room. They take effect when the server sends them back in a server frame.
/// </summary>
public sealed class OnlineActions(GameEntry gameEntry) : IPlayerActions
{
    public void Swap(int posIndex1, int posIndex2) => gameEntry.NetSvc.SendSwitchPosKey(posIndex1, posIndex2);

    public void PressReady() => gameEntry.NetSvc.SendSelectReadyKey();

    public void ReleaseSkill(HeroEntity hero) => gameEntry.NetSvc.SendReleaseSkillKey(hero.Id);

    public void SetAutoSkill(bool isAutoSkill) => gameEntry.NetSvc.SendIsAutoSkill(isAutoSkill);

    public int[] GetLastOrder(IReadOnlyList<TeamMember> lineUp) => gameEntry.NetSvc.RejoinPoint.GetOrder(lineUp);
}
