using Hexbond.Simulation.Dormant.Serialization;

namespace Hexbond.Simulation.Dormant.Frames;

/// <summary>Opens a game and says who plays.</summary>
public sealed class MsgGameStart : BaseFormater
{
    public List<RoomPlayerInfo> PlayerInfos { get; } = [];

    public override void Serialize(Serializer writer)
    {
        writer.Write(PlayerInfos.Count);
        foreach (var player in PlayerInfos)
            player.Serialize(writer);
    }

    public override void Deserialize(Deserializer reader)
    {
        for (var left = reader.ReadInt32(); left > 0; left--)
            PlayerInfos.Add(reader.Parse<RoomPlayerInfo>());
    }
}
