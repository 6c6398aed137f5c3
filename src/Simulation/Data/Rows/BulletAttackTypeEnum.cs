namespace Hexbond.Simulation.Data.Rows;

public enum BulletAttackTypeEnum
{
    Far = 0,
    Near = 1,
}
