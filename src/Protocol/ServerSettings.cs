using System.Text.RegularExpressions;

namespace Hexbond.Protocol;

/// <summary>Where a client finds the game's two servers, and how it shows the web API that it may call.</summary>
/// <param name="WebAddress">Without a slash at its end.</param>
/// <param name="AppId">20 decimal digits.</param>
/// <param name="Key">Signs the calls of the web API; 32 lower-case hexadecimal digits.</param>
public sealed partial record ServerSettings(string RoomHost, int RoomPort, string WebAddress, string AppId, string Key)
{
    /// <summary>Stands in when there is no server: calls end like those to one that is switched off.</summary>
    public static ServerSettings Nowhere { get; } = new("127.0.0.1", 0, "http://127.0.0.1:0", "", "");

    /// <summary>The settings as one word, which <see cref="Parse"/> reads.</summary>
    public override string ToString() => $"{RoomHost}:{RoomPort},{WebAddress},{AppId},{Key}";

    /// <exception cref="FormatException">The text is not one that <see cref="ToString"/> writes.</exception>
    public static ServerSettings Parse(string text)
    {
        if (Form().Match(text) is { Success: true, Groups: var part }
            && ushort.TryParse(part["port"].ValueSpan, out var port)
            && Uri.IsWellFormedUriString(part["web"].Value, UriKind.Absolute))
            return new(part["host"].Value, port, part["web"].Value, part["app"].Value, part["key"].Value);
        throw new FormatException("A server is written as host:port,web address,application id,key.");
    }

    [GeneratedRegex(
        "^(?<host>[^:,]+):(?<port>[0-9]+),(?<web>https?://[^,]*[^/,]),(?<app>[0-9]{20}),(?<key>[0-9a-f]{32})$")]
    private static partial Regex Form();
}
