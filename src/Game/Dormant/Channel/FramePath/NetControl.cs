using Hexbond.Game.App;
using Hexbond.Protocol.Dormant.Opcode;

namespace Hexbond.Game.Dormant.Channel.FramePath;

/// <summary>The message types of the KCP frame path by opcode. Nothing registers one today.</summary>
public sealed class NetControl : KeystoneComponent
{
    public DoubleMap<ushort, Type> OpcodeTypes { get; } = new();

    /// <summary>One message of each opcode.</summary>
    public Dictionary<ushort, object> TypeMessages { get; } = [];

    public override void Init() => InitOpCode();

    public override void Shutdown() => InitOpCode();

    public void InitOpCode()
    {
        OpcodeTypes.Clear();
        TypeMessages.Clear();
    }

    /// <summary>0 for a type that is not registered.</summary>
    public ushort GetOpcode(Type type) => OpcodeTypes.GetKeyByValue(type);

    public Type? GetType(ushort opcode) => OpcodeTypes.GetValueByKey(opcode);

    /// <exception cref="KeyNotFoundException">The opcode has no message.</exception>
    public object GetInstance(ushort opcode) => TypeMessages[opcode];
}
