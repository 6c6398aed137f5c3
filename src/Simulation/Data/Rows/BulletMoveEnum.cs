namespace Hexbond.Simulation.Data.Rows;

public enum BulletMoveEnum
{
    AroundParentMove = 0,
    FollowParentMove = 1,
    StraightMove = 2,
    StraightMoveStop = 3,
    NoMove = 4,
}
