namespace Hexbond.Simulation.Data.Rows;

public enum TargetTeamEnum
{
    Friend = 0,
    Enemy = 1,
    Self = 2,
    All = 3,
    BesidesSelf = 4,
    FriendAndSelf = 5,
}
