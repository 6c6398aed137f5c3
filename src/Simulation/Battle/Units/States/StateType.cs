namespace Hexbond.Simulation.Battle.Units.States;

public enum StateType
{
    /// <summary>The hero cannot release its skill.</summary>
    Silence = 0,

    /// <summary>The hero can do nothing.</summary>
    Vertigo = 1,

    /// <summary>Named in the rules, but without effect.</summary>
    Ridicule = 2,
}
