using Hexbond.Simulation.Lockstep.Serialization;

namespace Hexbond.Simulation.Lockstep.Frames;

/// <summary>The inputs of one tick as a client keeps them.</summary>
public sealed class FrameInput : BaseFormater
{
    public int Tick { get; set; }

    public PlayerInput?[]? Inputs { get; set; }

    public override void Serialize(Serializer writer)
    {
        writer.Write(Tick);
        writer.WriteRecords(Inputs);
    }

    public override void Deserialize(Deserializer reader)
    {
        Tick = reader.Read<int>();
        Inputs = reader.ReadRecords<PlayerInput>();
    }

    public FrameInput Clone() => new()
    {
        Tick = Tick,
        Inputs = Inputs is null ? null : Array.ConvertAll(Inputs, input => input?.Clone()),
    };
}
