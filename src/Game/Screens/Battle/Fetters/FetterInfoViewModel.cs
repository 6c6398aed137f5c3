using Hexbond.Game.App.Windows;
using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Battle.Units.Buffs;

namespace Hexbond.Game.Screens.Battle.Fetters;

/// <summary>Which fetters the popup explains. A match has one, and fills it anew for each opening.</summary>
public sealed class FetterInfoViewModel(GameEntry gameEntry) : OptionBase(gameEntry)
{
    public IReadOnlyList<FetterInfo> Fetters { get; private set; } = [];
    public ShowFetterEnum Type { get; private set; }

    /// <summary>In the selection the round, from 1; in a fight the user whose fetters they are.</summary>
    public long RoundOrId { get; private set; }

    public void Init(IReadOnlyList<FetterInfo> fetters, ShowFetterEnum type, long roundOrID) =>
        (Fetters, Type, RoundOrId) = (fetters, type, roundOrID);
}
