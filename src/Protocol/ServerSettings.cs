namespace Hexbond.Protocol;

/// <summary>Where a client finds the game's two servers, and how it shows the web API that it may call.</summary>
/// <param name="WebAddress">Without a slash at its end.</param>
/// <param name="AppId">20 decimal digits.</param>
/// <param name="Key">Signs the calls of the web API; 32 lower-case hexadecimal digits.</param>
public sealed record ServerSettings(string RoomHost, int RoomPort, string WebAddress, string AppId, string Key)
{
    /// <summary>The settings as one word, which <see cref="Parse"/> reads.</summary>
    public override string ToString() => $"{RoomHost}:{RoomPort},{WebAddress},{AppId},{Key}";

    /// <exception cref="FormatException">The text is not one that <see cref="ToString"/> writes.</exception>
    public static ServerSettings Parse(string text)
    {
        if (text.Split(',') is [var room, var web, var appId, var key]
            && room.Split(':') is [var host, var port] && ushort.TryParse(port, out var portNumber)
            && Uri.IsWellFormedUriString(web, UriKind.Absolute))
            return new(host, portNumber, web, appId, key);
        throw new FormatException("A server is written as host:port,web address,application id,key.");
    }
}
