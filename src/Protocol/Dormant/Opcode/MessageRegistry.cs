using System.Reflection;

namespace Hexbond.Protocol.Dormant.Opcode;

/// <summary>
/// The message classes by opcode. They are looked for at the first question, so a client that never opens a channel
/// doesn't pay for them when it starts. Any thread may ask.
/// </summary>
public static class MessageRegistry
{
    private static readonly Lazy<DoubleMap<ushort, Type>> OpcodeTypes = new(LoadProtocol);

    public static List<ushort> Opcodes => OpcodeTypes.Value.Keys;

    public static Type? GetType(ushort opcode) => OpcodeTypes.Value.GetValueByKey(opcode);

    /// <returns>0 for a type that is no message.</returns>
    public static ushort GetOpcode(Type type) => OpcodeTypes.Value.GetKeyByValue(type);

    /// <exception cref="InvalidDataException">No message has this opcode.</exception>
    public static object CreateInstance(ushort opcode) =>
        Activator.CreateInstance(GetType(opcode) ?? throw new InvalidDataException($"Unknown opcode {opcode}."))!;

    private static DoubleMap<ushort, Type> LoadProtocol()
    {
        DoubleMap<ushort, Type> opcodeTypes = new();
        foreach (var type in typeof(MessageRegistry).Assembly.GetTypes())
        {
            if (type.GetCustomAttribute<MessageAttribute>() is { } message)
                opcodeTypes.Add(message.Opcode, type);
        }

        return opcodeTypes;
    }
}
