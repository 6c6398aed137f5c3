namespace Hexbond.Simulation.Battle.LineUps;

/// <summary>The line-ups of a game by user id. The game data and the match share this object.</summary>
public sealed class PlayerLineUps
{
    /// <summary>As the room last sent them.</summary>
    public OrderedDictionary<long, List<TeamMember>> CachePlayerDatas { get; } = [];

    /// <summary>As they fight, with the swaps of the current selection.</summary>
    public OrderedDictionary<long, List<TeamMember>> PlayerDatas { get; } = [];

    /// <summary>Undoes all swaps. The lists are copied, so that no later swap reaches the cache.</summary>
    public void GetPlayerDataFormCache()
    {
        PlayerDatas.Clear();
        foreach (var (uid, lineUp) in CachePlayerDatas)
            PlayerDatas.Add(uid, [.. lineUp]);
    }
}
