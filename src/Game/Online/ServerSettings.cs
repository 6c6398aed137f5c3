namespace Hexbond.Game.Online;

/// <summary>Where the game's two servers are, and what the web API wants to know from its clients.</summary>
/// <param name="WebAddress">Without a slash at its end.</param>
/// <param name="AppId">20 decimal digits.</param>
/// <param name="Key">Signs the calls of the web API; 32 lower-case hexadecimal digits.</param>
public sealed record ServerSettings(string RoomHost, int RoomPort, string WebAddress, string AppId, string Key);
