using Hexbond.Simulation.Logging;

namespace Hexbond.Simulation.Dormant.Frames;

/// <summary>
/// Keeps the latest server frames for the world to step. Ticks that lie a buffer's length apart share a slot,
/// and the newer one keeps it.
/// </summary>
public sealed class FrameBuffer(int bufferSize)
{
    private readonly ServerFrame?[] _serverBuffer = new ServerFrame?[bufferSize];

    /// <summary>The highest tick pushed, or -1.</summary>
    public int MaxServerTickInBuffer { get; private set; } = -1;

    /// <summary>The highest tick pushed, or 0.</summary>
    public int CurTickInServer => int.Max(MaxServerTickInBuffer, 0);

    /// <summary>Takes a frame. The first one of a tick stays.</summary>
    public void PushServerFrames(ServerFrame frame)
    {
        if (frame.Tick < 0)
        {
            SimulationLog.Listener?.Error($"A frame of tick {frame.Tick} was ignored.");
            return;
        }

        MaxServerTickInBuffer = int.Max(MaxServerTickInBuffer, frame.Tick);
        ref var slot = ref _serverBuffer[frame.Tick % bufferSize];
        if (slot is null || slot.Tick < frame.Tick)
            slot = frame;
    }

    /// <summary>Takes the input of the player on this machine as the frame of its tick.</summary>
    public void PushLocalFrame(int tick, int actorId, PlayerInput playerInput) =>
        PushServerFrames(GetLocalFrame(tick, actorId, playerInput));

    public ServerFrame? GetServerFrame(int tick)
    {
        if (tick < 0)
            return null;
        var frame = _serverBuffer[tick % bufferSize];
        return frame?.Tick == tick ? frame : null;
    }

    /// <summary>A frame of one input, which is not stored.</summary>
    public static ServerFrame GetLocalFrame(int tick, int actor, PlayerInput playerInput)
    {
        var frame = new ServerFrame { Tick = tick };
        frame.Inputs.Add(new MsgPlayerInput { Tick = tick, Actor = actor, Input = playerInput });
        return frame;
    }
}
