using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Serialization;

namespace Hexbond.LocalServer.Accounts;

/// <summary>Everything that is kept of a player. A change makes a new record.</summary>
/// <remarks>Older files also name ten heroes for each; nobody reads them any more.</remarks>
public sealed record User(long Uid)
{
    /// <summary>Of a player who signs in with the device.</summary>
    public string? OpenIdHash { get; init; }

    /// <summary>Of a player who signs in with a number and a password.</summary>
    public PasswordHash? Password { get; init; }

    /// <summary>Of the token that proves the latest sign-in to both servers.</summary>
    public string TokenHash { get; init; } = "";

    public int IsGuided { get; init; }
    public int GuideStep { get; init; }

    public DateOnly? SignDate { get; init; }
    public int SignCount { get; init; }

    public int Coin { get; init; }

    /// <summary>Matches won. No screen shows them.</summary>
    public int Cup { get; init; }

    /// <summary>Grails from daily rewards. One is enough for the bonus in matches.</summary>
    public int Buff { get; init; }

    public bool AutoSkill { get; init; }

    /// <summary>Older files hold the open id itself. It is only ever read.</summary>
    [JsonInclude]
    internal string? OpenId
    {
        init => OpenIdHash = value is null ? null : Hash(value);
    }

    /// <summary>SHA-256. Tokens and open ids are long and random, so they need neither salt nor a slow hash.</summary>
    public static string Hash(string secret) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    public bool HasToken(string token) => TokenHash == Hash(token);
}
