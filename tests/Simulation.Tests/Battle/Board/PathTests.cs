using Hexbond.Rounds;
using Hexbond.Simulation.Battle.Board;
using Hexbond.Simulation.Tests.Lockstep;

namespace Hexbond.Simulation.Tests.Battle.Board;

public class PathTests
{
    private readonly HexGrid _grid = GameMap.NewGrid();
    private readonly List<HexTile> _path = [];

    [Fact]
    public void TheWayRunsFromTheTakenGoalBackToTheFirstStep()
    {
        Tile(0, 4).Holder = new TestUnit();

        Assert.True(Find((0, 0), (0, 4)));
        Assert.Equal([Tile(0, 4), Tile(0, 3), Tile(0, 2), Tile(0, 1)], _path);

        Assert.True(Find((0, 0), (0, 0)));
        Assert.Empty(_path);
    }

    // Worked out by hand from the order of the steps: of equally near tiles the one reached first is left first.
    [Fact]
    public void EquallyShortWaysAreChosenByTheOrderOfTheNeighbours()
    {
        Assert.True(Find((2, 3), (4, 4)));
        Assert.Equal([(4, 4), (4, 3), (3, 3)], _path.Select(tile => (tile.CubeCoord.q, tile.CubeCoord.r)));
    }

    // Round this wall, (6, 3) is reached from (7, 2) and then, at the same cost, from (7, 3).
    [Fact]
    public void ATileKeepsTheFirstOfTwoEquallyShortWaysToIt()
    {
        foreach (var (q, r) in new[] { (6, 2), (7, 1), (8, 1) })
            Tile(q, r).Holder = new TestUnit();

        Assert.True(Find((8, 2), (8, -1)));
        Assert.Equal(
            [(8, -1), (7, 0), (6, 1), (5, 2), (5, 3), (6, 3), (7, 2)],
            _path.Select(tile => (tile.CubeCoord.q, tile.CubeCoord.r)));
    }

    [Fact]
    public void TakenTilesAreGoneAroundAndAClosedRingKeepsTheOldPath()
    {
        Tile(0, 1).Holder = new TestUnit();
        Assert.True(Find((0, 0), (0, 2)));
        Assert.Equal([Tile(0, 2), Tile(1, 1), Tile(1, 0)], _path);

        Tile(1, 0).Holder = new TestUnit();
        Assert.False(Find((0, 0), (0, 2)));
        Assert.Equal(3, _path.Count);
    }

    [Fact]
    public void SearchingAllocatesNothing()
    {
        Find((0, 0), (8, 7));
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var r = 0; r < 8; r++)
            Find((0, r), (8, 7));
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    private bool Find((int Q, int R) from, (int Q, int R) to) =>
        _grid.Pathfinding.FindPath(Tile(from.Q, from.R), Tile(to.Q, to.R), _path);

    private HexTile Tile(int q, int r) => _grid.Tiles[new CubeCoord(q, r)];
}
