namespace Hexbond.Simulation.Battle.Listening;

public enum AnimTypeEnum
{
    None = 0,
    Idle = 1,
    Run = 2,
    Attack = 3,
    Skill = 4,
    Dead = 5,
}
