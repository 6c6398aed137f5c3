using Google.Protobuf;

namespace Hexbond.Protocol.Dormant.Older;

// Damaged input ends in an InvalidProtocolBufferException. A registry is only passed on: no schema has extensions.
public abstract partial class GeneratedMessage<TMessage, TBuilder>
{
    public static TMessage ParseFrom(ByteString data, ExtensionRegistry? extensionRegistry = null) =>
        CreateBuilder().MergeFrom(data, extensionRegistry).BuildParsed();

    public static TMessage ParseFrom(byte[] data, ExtensionRegistry? extensionRegistry = null) =>
        CreateBuilder().MergeFrom(data, extensionRegistry).BuildParsed();

    public static TMessage ParseFrom(Stream input, ExtensionRegistry? extensionRegistry = null) =>
        CreateBuilder().MergeFrom(input, extensionRegistry).BuildParsed();

    public static TMessage ParseDelimitedFrom(Stream input, ExtensionRegistry? extensionRegistry = null) =>
        CreateBuilder().MergeDelimitedFrom(input, extensionRegistry).BuildParsed();

    public static TMessage ParseFrom(ICodedInputStream input, ExtensionRegistry? extensionRegistry = null) =>
        CreateBuilder().MergeFrom(input, extensionRegistry).BuildParsed();
}
