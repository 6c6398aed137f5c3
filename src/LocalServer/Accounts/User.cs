namespace Hexbond.LocalServer.Accounts;

/// <summary>Everything that is kept of a player. A change makes a new record.</summary>
public sealed record User(long Uid, IReadOnlyList<long> HeroIds)
{
    /// <summary>Of a player who signs in with the device.</summary>
    public string? OpenId { get; init; }

    /// <summary>Of a player who signs in with a number and a password.</summary>
    public PasswordHash? Password { get; init; }

    /// <summary>Proves the latest sign-in to both servers.</summary>
    public string Token { get; init; } = "";

    public int IsGuided { get; init; }
    public int GuideStep { get; init; }

    public DateOnly? SignDate { get; init; }
    public int SignCount { get; init; }

    public int Coin { get; init; }
    public int Cup { get; init; }
    public int Buff { get; init; }
    public bool AutoSkill { get; init; }
}
