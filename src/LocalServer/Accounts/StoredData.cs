namespace Hexbond.LocalServer.Accounts;

/// <summary>What the server's file holds.</summary>
/// <param name="AppId">Tells this server's clients from others.</param>
/// <param name="Key">Signs the calls of the web API.</param>
internal sealed record StoredData(string AppId, string Key, IReadOnlyList<User> Users);
