using Hexbond.Rounds;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Board;
using Hexbond.Simulation.Tests.Lockstep;

namespace Hexbond.Simulation.Tests.Battle.Board;

public class PathfindingSystemTests
{
    private readonly PathfindingSystem _board;

    public PathfindingSystemTests()
    {
        var world = new TestWorld(new BattleSetup { RandomSeed = 1, Map = GameMap.Shared }, typeof(PathfindingSystem));
        world.OnInit();
        _board = world.GetSystem<PathfindingSystem>()!;
    }

    // The unit that is hit stands on (4, 3).
    [Theory]
    [InlineData(4, 2, "", 4, 4)]
    [InlineData(4, 2, "4,4", 3, 4)]
    [InlineData(4, 2, "4,4 3,4", 5, 3)]
    [InlineData(4, 2, "4,4 3,4 5,3", 4, 3)]
    [InlineData(4, 1, "", 4, 5)]
    [InlineData(3, 2, "", 5, 4)]
    [InlineData(3, 2, "5,4", 4, 3)]
    public void AUnitIsKnockedStraightBackOrToOneSide(int attackerQ, int attackerR, string taken, int q, int r)
    {
        foreach (var place in taken.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Take(place);
        Assert.Equal(Tile(q, r), _board.GetHexTileByBackBack(Tile(4, 3), Tile(attackerQ, attackerR)));
    }

    [Fact]
    public void AUnitThatLeavesTheBattlefieldGoesToTheFarthestFreeCorner()
    {
        var self = Tile(1, 1);
        Assert.Equal(Tile(8, 7), _board.GetHexTileByLeaveBattlefields(self));
        Take("8,7");
        Assert.Equal(Tile(0, 11), _board.GetHexTileByLeaveBattlefields(self));
        foreach (var corner in new[] { "0,11", "0,0", "8,-4" })
            Take(corner);
        Assert.Null(_board.GetHexTileByLeaveBattlefields(self));
    }

    private void Take(string place)
    {
        var at = place.Split(',').Select(int.Parse).ToArray();
        Tile(at[0], at[1]).Holder = new TestUnit();
    }

    private HexTile Tile(int q, int r) => _board.GetHexTileByKey(new CubeCoord(q, r))!;
}
