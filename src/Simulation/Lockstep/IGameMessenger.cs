namespace Hexbond.Simulation.Lockstep;

/// <summary>Carries a battle's events to the rest of the game.</summary>
public interface IGameMessenger
{
    void Publish(object sender, GameEventType messageType);
}

/// <summary>What a battle tells everybody who follows it.</summary>
public enum GameEventType
{
    Init = 0,
    Start = 1,
    Pause = 2,
    End = 3,
    FriendAllDead = 4,
}
