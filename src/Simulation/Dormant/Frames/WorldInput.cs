using Hexbond.Simulation.Lockstep;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Dormant.Frames;

/// <summary>Joystick inputs, out through an <see cref="IFrameSystem"/> and back through the frame buffer.</summary>
public static class WorldInput
{
    private const int FrameSlots = 2000;

    extension(BaseWorld world)
    {
        public FrameBuffer FrameBuffer => world.Inputs.FrameBuffer;

        /// <summary>The ticks whose local input was sent and not yet executed; key and value are the same.</summary>
        public OrderedDictionary<int, int> SendFrame => world.Inputs.SendFrame;

        /// <summary>The tick whose frame <see cref="ExecuteInput"/> last looked for.</summary>
        public int ExecTick
        {
            get => world.Inputs.ExecTick;
            set => world.Inputs.ExecTick = value;
        }

        /// <inheritdoc cref="IFrameSystem.DelayTime"/>
        public long DelayTime => world.FrameSystem.DelayTime;

        private InputState Inputs => world.GetSingleton<InputState>();

        private IFrameSystem FrameSystem => world.GetSystem<IFrameSystem>()
            ?? throw new InvalidOperationException("This world has no frame system.");

        /// <summary>Nothing to do: the worlds of the game are stepped by their owner.</summary>
        public void ProcessStep()
        {
        }

        /// <summary>The local input of this tick. The worlds of the game have none.</summary>
        public PlayerInput? GetFramePlayerInput() => null;

        /// <summary>
        /// In an online world, sends the first input of each tick, and gives every input back to the pool.
        /// </summary>
        public void SendInput(PlayerInput? playerInput)
        {
            if (!world.MultipleGame)
                return;
            var frameSystem = world.FrameSystem;
            var message = TypedPool.Acquire<MsgPlayerInput>();
            (message.Actor, message.Input, message.Tick) = (world.ActorId, playerInput, world.Tick);
            if (world.SendFrame.TryAdd(world.Tick, world.Tick))
                frameSystem.SendFrameData(world.ActorId, message.ToBytes(), world.Tick);
            TypedPool.Release(message);
            if (playerInput is not null)
                TypedPool.Release(playerInput);
        }

        /// <summary>
        /// Hands the inputs of this tick to the entities that they are for. Without the server's frame the tick is
        /// taken back, and the world has to wait.
        /// </summary>
        public bool ExecuteInput()
        {
            world.ExecTick = world.Tick;
            if (world.FrameBuffer.GetServerFrame(world.Tick) is not { } frame)
            {
                world.Tick--;
                return false;
            }

            foreach (var input in frame.Inputs)
            {
                world.SendFrame.Remove(input.Tick);
                world.EntitySystem?.Execute(input.Actor, input.Input);
            }

            return true;
        }
    }

    public static void Execute(this EntitySystem entities, int entityId, PlayerInput? playerInput) =>
        entities.GetEntity(entityId)?.ExecuteCommand(playerInput);

    public static void ExecuteCommand(this BaseEntity entity, PlayerInput? playerInput)
    {
        foreach (var receiver in entity.GetComponents<IInputReceiver>())
            receiver.ExecuteCommand(playerInput);
    }

    private sealed class InputState
    {
        public FrameBuffer FrameBuffer { get; } = new(FrameSlots);

        public OrderedDictionary<int, int> SendFrame { get; } = [];

        public int ExecTick { get; set; }
    }
}

/// <summary>A component that the player steers.</summary>
public interface IInputReceiver
{
    void ExecuteCommand(PlayerInput? input);
}
