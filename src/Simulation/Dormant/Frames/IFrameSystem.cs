namespace Hexbond.Simulation.Dormant.Frames;

/// <summary>The system of a world that exchanges inputs and frames with a server.</summary>
public interface IFrameSystem
{
    /// <summary>The interval between the last two server frames in milliseconds. It differs between clients.</summary>
    long DelayTime { get; }

    /// <summary>Takes the serialized input of the actor <paramref name="id"/> for one tick.</summary>
    void SendFrameData(int id, byte[] bytes, int aTick);
}
