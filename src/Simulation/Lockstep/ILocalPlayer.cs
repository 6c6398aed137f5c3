namespace Hexbond.Simulation.Lockstep;

/// <summary>The system of an online world that knows who plays on this machine.</summary>
public interface ILocalPlayer
{
    long SelfID { get; }
}
