namespace Hexbond.Simulation.Lockstep;

/// <summary>What a battle tells everybody who follows it.</summary>
public enum GameEventType
{
    Init = 0,
    Start = 1,
    Pause = 2,
    End = 3,
    FriendAllDead = 4,
}
