using System.Text;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Lockstep;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Teams;

/// <summary>Says whom the entity takes for a friend and whom for an enemy.</summary>
public sealed class TeamComponent : BaseComponent, IDumpStr
{
    private const int NoTeam = -1;

    private readonly List<int> _friends = [];
    private readonly List<int> _enemies = [];

    public int TeamId { get; private set; } = NoTeam;

    public bool IsFriend(BaseEntity other) => Contains(_friends, other);

    public bool IsEnemy(BaseEntity other) => Contains(_enemies, other);

    public override void OnStart()
    {
        if (Entity is HeroEntity)
            SetHeroEntity();
        else if (Entity.Parent?.GetComponent<TeamComponent>() is { } maker)
            Join(maker);
    }

    public override void Clear()
    {
        TeamId = NoTeam;
        _friends.Clear();
        _enemies.Clear();
    }

    public void DumpStr(StringBuilder sb, string prefix) => sb.AppendLine($"{prefix}Team:{TeamId}");

    private static bool Contains(List<int> teams, BaseEntity other) =>
        other.GetComponent<TeamComponent>() is { } team && teams.Contains(team.TeamId);

    private void Join(TeamComponent maker)
    {
        TeamId = maker.TeamId;
        _friends.AddRange(maker._friends);
        _enemies.AddRange(maker._enemies);
    }

    private void SetHeroEntity()
    {
        TeamId = Entity.GetTeamId();
        var isOpponent = TeamId == (int)FactionEnum.Opponent;
        _friends.Add((int)(isOpponent ? FactionEnum.Opponent : FactionEnum.Player));
        _enemies.Add((int)(isOpponent ? FactionEnum.Player : FactionEnum.Opponent));
    }
}
