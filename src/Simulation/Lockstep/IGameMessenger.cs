namespace Hexbond.Simulation.Lockstep;

/// <summary>Carries a battle's events to the rest of the game.</summary>
public interface IGameMessenger
{
    void Publish(object sender, GameEventType messageType);
}
