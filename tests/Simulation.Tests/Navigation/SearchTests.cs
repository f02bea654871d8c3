/*
 * Runs the two path searches directly, without a scheduler, and compares the ways they find with
 * drawn maps. A picture serves twice: Battleground builds the map and the request from it, and
 * Draw must turn the found path back into the same text. S is the start, T the target, # an
 * obstacle and * a point of the way. The remaining tests cover searches cut short by their budget,
 * searches that end before they begin, and stopping short of the target.
 */
namespace Kelvarn.Tests.Navigation;

using System.Numerics;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;

public class SearchTests
{
    static PathFindingInputTroop Infantry(float width = 0) => new(BattleRole.Attacker) { Width = width };

    /// <summary>
    /// Turn cost and initial heading matter only to the steered cases; the defaults make turning
    /// cheap and let the tank already face the target, so that obstacles alone shape its way.
    /// </summary>
    static PathFindingInputTank Tank(int size, float turnCost = 1, int heading = TileNeighbor.East) =>
        new(new TankNavData(size, 1, 30, 1), BattleRole.Attacker) { TurnCost = turnCost, InitialDirection = heading };

    /// <summary>
    /// Each row holds the rule, shown when no path is found, the unit that searches and the
    /// expected picture. Rows come in pairs where possible: the same wall is passed or avoided
    /// depending on the width or size of the unit alone.
    /// </summary>
    public static TheoryData<string, PathFindingInput, string> Ways => new()
    {
        {
            "Infantry takes the gap in a wall", Infantry(),
            """
            ....#....
            S**.#.**T
            ...*#*...
            ....*....
            """
        },
        {
            "A closed wall is shot through where it is thinnest", Infantry(),
            """
            ...##....
            S**##.**T
            ...*#*...
            ...#*....
            ...#.....
            ...#.....
            """
        },
        {
            "Infantry goes round when the gap is narrower than itself", Infantry(width: 2),
            """
            ....#........
            ....#........
            S........***T
            .*..#...*....
            .*..#..*.....
            ..*...*......
            ...*.*.......
            ....*........
            """
        },
        {
            "A tank takes a gap it fits through", Tank(size: 1),
            """
            ....#........
            ....#........
            S***********T
            ....#........
            ....#........
            .............
            .............
            .............
            """
        },
        {
            "A larger one doesn't", Tank(size: 2),
            """
            ....#........
            ....#........
            S.......****T
            .*..#..*.....
            ..*.#.*......
            ...*.*.......
            ....*........
            .............
            """
        },
        {
            "An aircraft flies over everything", new PathFindingInputFlying(new FlyingNavData(3, 1, 30, 1), BattleRole.Attacker),
            """
            ...###...
            S*******T
            ...###...
            """
        },
        {
            "What turns badly drives a curve", Tank(size: 1, turnCost: 80, heading: TileNeighbor.West),
            """
            ......*****....
            .....*.....*...
            .....*......*..
            ......S......*T
            ...............
            ...............
            ...............
            """
        },
    };

    [Theory]
    [MemberData(nameof(Ways))]
    public void Everyone_finds_his_own_way(string rule, PathFindingInput input, string way)
    {
        var ground = new Battleground(way);
        var (output, nodesExplored) = (new PathFindingOutput(), 0);
        // The heading is part of a steered search, so it needs the directional variant. A test row
        // with a new kind of input gets the simple one unless its input derives from
        // PathFindingInputSteered.
        AStar search = input is PathFindingInputSteered ? new AStarDirectional(ground.Map) : new AStarSimple(ground.Map);

        // With an unlimited budget the search has to finish in this one call. True means finished,
        // not found, which is why PathFound is checked separately.
        Assert.True(search.NewSearch(ground.Request(input), output, ref nodesExplored, int.MaxValue));

        Assert.True(output.PathFound, rule);
        // The raw string literals carry the line endings of the source file, while Draw is
        // compared with plain \n.
        Assert.Equal(way.ReplaceLineEndings("\n"), ground.Draw(output));
    }

    [Fact]
    public void A_long_search_goes_on_where_its_budget_ran_out()
    {
        var ground = new Battleground(new string('.', 30) + "\nS" + new string('.', 28) + "T");
        var search = new AStarSimple(ground.Map);
        var (output, nodesExplored) = (new PathFindingOutput(), 0);

        Assert.False(search.NewSearch(ground.Request(Infantry()), output, ref nodesExplored, 10));
        // The search stops once it has gone past its limit, so a budget of 10 ends at 11 nodes.
        Assert.Equal(11, nodesExplored);
        Assert.False(output.PathFound);

        // The counter belongs to the caller and runs on across calls. Left at 11, it would already
        // exceed the limit of the next call.
        nodesExplored = 0;
        Assert.False(search.ContinueSearch(ref nodesExplored, 10));
        nodesExplored = 0;
        Assert.True(search.ContinueSearch(ref nodesExplored, 10));

        Assert.Equal(30, output.Path.Count);
    }

    /// <summary>
    /// Positions count as the nearest cell. In the first row 4.4 and 3.6 both become 4, so start
    /// and target are the same cell: found, with an empty path. In the second, 9.6 becomes 10,
    /// beyond the last index 9 of a map of 10 cells. In the third the start itself lies outside.
    /// </summary>
    [Theory]
    [InlineData(4, 4, 4.4f, 3.6f, true)]
    [InlineData(4, 4, 4, 9.6f, false)]
    [InlineData(-1, 4, 4, 4, false)]
    public void There_is_nothing_to_search_on_the_spot_or_beyond_the_border(float x, float z, float toX, float toZ, bool found)
    {
        var input = new PathFindingInputTroop(BattleRole.Attacker)
        {
            StartPosition = new Vector3(x, 0, z),
            TargetPosition = new Vector3(toX, 0, toZ),
        };
        var (output, nodesExplored) = (new PathFindingOutput(), 0);
        // Leaves a point behind as if from an earlier search; even a search that ends at once has
        // to clear it.
        output.Path.Add(Vector3.One);

        // A budget of 0 shows that these cases are decided before any node is explored.
        Assert.True(new AStarSimple(new CostMap(10, 10)).NewSearch(input, output, ref nodesExplored, 0));
        Assert.Equal(found, output.PathFound);
        Assert.Empty(output.Path);
    }

    [Fact]
    public void A_scout_stops_where_it_is_close_enough()
    {
        var ground = new Battleground("S***..T");
        var input = ground.Request(new PathFindingInputScout(BattleRole.Attacker) { StopWithinDistanceFromTarget = 3 });
        var output = new PathFindingOutput();
        var nodesExplored = 0;

        new AStarSimple(ground.Map).NewSearch(input, output, ref nodesExplored, int.MaxValue);

        // The target is at x = 6 and the path ends at x = 3: a distance of exactly 3 is already
        // close enough.
        Assert.Equal("S***..T", ground.Draw(output));
    }
}
