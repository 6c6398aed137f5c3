using Google.Protobuf;

namespace Hexbond.LocalServer.Tests.Rooms;

/// <summary>Compares what messages hold; they themselves are equal only when they are the same object.</summary>
internal static class MessageAssert
{
    public static void SameBytes(IMessage expected, IMessage actual) =>
        Assert.Equal(expected.ToByteArray(), actual.ToByteArray());
}
