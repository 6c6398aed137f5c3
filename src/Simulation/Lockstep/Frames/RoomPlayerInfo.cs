using Hexbond.Simulation.Lockstep.Serialization;

namespace Hexbond.Simulation.Lockstep.Frames;

public sealed class RoomPlayerInfo : BaseFormater
{
    public int UserId { get; set; }

    public int UserSid { get; set; }

    public int ActorId { get; set; }

    public override void Serialize(Serializer writer)
    {
        writer.Write(UserId);
        writer.Write(UserSid);
        writer.Write(ActorId);
    }

    public override void Deserialize(Deserializer reader)
    {
        UserId = reader.Read<int>();
        UserSid = reader.Read<int>();
        ActorId = reader.Read<int>();
    }
}
