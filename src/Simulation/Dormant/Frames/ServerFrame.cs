using Hexbond.Simulation.Dormant.Serialization;
using Hexbond.Simulation.Lockstep;

namespace Hexbond.Simulation.Dormant.Frames;

/// <summary>The inputs of one tick, as the server hands them to every client.</summary>
public sealed class ServerFrame : BaseFormater, IEquatable<ServerFrame>
{
    public int Tick { get; set; }

    public List<MsgPlayerInput> Inputs { get; } = [];

    /// <summary>Players whose input did not arrive. It does not travel.</summary>
    public List<int> LostPlayerIdList { get; } = [];

    public override void Serialize(Serializer writer)
    {
        writer.Write(Tick);
        writer.Write(BeforeSerialize());
    }

    public override void Deserialize(Deserializer reader)
    {
        Tick = reader.ReadInt32();
        if (reader.ReadBytes() is { } block)
            AfterDeserialize(block);
    }

    /// <summary>The input block: the number of inputs, and each of them.</summary>
    public byte[] BeforeSerialize()
    {
        var writer = new Serializer();
        writer.Write(Inputs.Count);
        foreach (var input in Inputs)
            input.Serialize(writer);
        return writer.CopyData();
    }

    /// <summary>Appends the inputs of an input block.</summary>
    public void AfterDeserialize(byte[] inputData)
    {
        var blockReader = new Deserializer(inputData);
        for (var left = blockReader.ReadInt32(); left > 0; left--)
        {
            var input = TypedPool.Acquire<MsgPlayerInput>();
            input.Deserialize(blockReader);
            Inputs.Add(input);
        }
    }

    public bool Equals(ServerFrame? other) =>
        other is not null && Tick == other.Tick && BeforeSerialize().EqualsEx(other.BeforeSerialize());

    public override bool Equals(object? obj) => Equals(obj as ServerFrame);

    public override int GetHashCode() => Tick;

    public override string ToString() => $"服务器帧 : {Tick} , 指令数量 : {Inputs.Count}";
}
