namespace Hexbond.Simulation.Battle.Listening;

public enum DamageTextType
{
    AD = 0,
    AP = 1,
    Cure = 2,
    True = 3,
    Shield = 4,
}
