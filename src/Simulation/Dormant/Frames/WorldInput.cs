using Hexbond.Simulation.Dormant.Frames;

namespace Hexbond.Simulation.Lockstep;

/// <content>Joystick inputs, out through an <see cref="IFrameSystem"/> and back through the frame buffer.</content>
public abstract partial class BaseWorld
{
    /// <summary>The ticks whose local input was sent and not yet executed; key and value are the same.</summary>
    public OrderedDictionary<int, int> SendFrame { get; } = [];

    /// <summary>The tick whose frame <see cref="ExecuteInput"/> last looked for.</summary>
    public int ExecTick { get; set; }

    /// <inheritdoc cref="IFrameSystem.DelayTime"/>
    public long DelayTime => FrameSystem.DelayTime;

    private IFrameSystem FrameSystem =>
        GetSystem<IFrameSystem>() ?? throw new InvalidOperationException("This world has no frame system.");

    /// <summary>For a world that paces its own steps. The battle worlds are stepped by their owner.</summary>
    public virtual void ProcessStep()
    {
    }

    /// <summary>The local input of this tick. The battle worlds have none.</summary>
    public virtual PlayerInput? GetFramePlayerInput() => null;

    /// <summary>
    /// In an online world, sends the first input of each tick. Sent or not, the input goes back to the pool.
    /// </summary>
    public void SendInput(PlayerInput? playerInput)
    {
        if (!MultipleGame)
            return;
        var frameSystem = FrameSystem;
        var message = TypedPool.Acquire<MsgPlayerInput>();
        (message.Actor, message.Input, message.Tick) = (ActorId, playerInput, Tick);
        if (SendFrame.TryAdd(Tick, Tick))
            frameSystem.SendFrameData(ActorId, message.ToBytes(), Tick);
        TypedPool.Release(message);
        if (playerInput is not null)
            TypedPool.Release(playerInput);
    }

    /// <summary>
    /// Hands the inputs of this tick to the entities that they are for. Without the server's frame the tick is taken
    /// back, and the world has to wait.
    /// </summary>
    public bool ExecuteInput()
    {
        ExecTick = Tick;
        if (FrameBuffer.GetServerFrame(Tick) is not { } frame)
        {
            Tick--;
            return false;
        }

        foreach (var input in frame.Inputs)
        {
            SendFrame.Remove(input.Tick);
            EntitySystem?.Execute(input.Actor, input.Input);
        }

        return true;
    }
}
