/*
 * Checks how FloodFill finds places for the members of a platoon around a point. Place runs a
 * search with a fixed seed, so that results repeat, checks whether there was room for everybody,
 * and returns the positions found. The tests then look at their order, spacing, side and range.
 */
namespace Kelvarn.Tests.Navigation;

using System.Numerics;
using Kelvarn.AI.Nav;
using Miravoll.Utility;

public class FloodFillTests
{
    static readonly Vector3 centre = new(10.4f, 0, 10.6f);

    static List<Vector3> Place(
        CostMap map,
        int count,
        int width = 0,
        SearchDirection direction = SearchDirection.AllAround,
        float? range = null,
        bool isRoom = true)
    {
        var positions = new List<Vector3>();
        // A range of null switches the limit off, so the 0 passed in its stead has no effect.
        var found = new FloodFill(map, new QVRandom(7))
            .FindPositions(centre, count, positions, range is not null, range ?? 0, centre, width, direction);
        Assert.Equal(isRoom, found);
        return positions;
    }

    [Fact]
    public void Members_gather_around_a_point_nearest_first()
    {
        // The centre (10.4, 10.6) rounds to the cell (10, 11), which comes first; the next two are
        // its direct neighbours. Nearness is thus counted from that cell, not from the exact
        // centre.
        Assert.Equal([new(10, 0, 11), new(10, 0, 12), new(10, 0, 10)], Place(new CostMap(20, 20), 3));
    }

    [Fact]
    public void Members_keep_off_blocked_cells_and_out_of_each_others_way()
    {
        var map = new CostMap(20, 20);
        map.AddObstacles([new(new(7, 9), new(2, 6), BlockerType.Heavy, AI.Platoons.BattleRole.Defender)]);

        var positions = Place(map, 12, width: 1);

        // With a width of 1 a member needs a clearance of at least 1 and a distance of 2 cells
        // from the others along x or z.
        Assert.All(positions, member => Assert.True(map.GetClearance((int)member.X, (int)member.Z) >= 1));
        Assert.All(positions, member => Assert.All(positions, other => Assert.True(
            member == other || MathF.Max(MathF.Abs(member.X - other.X), MathF.Abs(member.Z - other.Z)) >= 2)));
    }

    /// <summary>
    /// The row or column of the starting cell (10, 11) belongs to either side, so north begins at
    /// 11 and south ends there.
    /// </summary>
    [Theory]
    [InlineData(SearchDirection.ToNorth, 0, 20, 11, 20)]
    [InlineData(SearchDirection.ToSouth, 0, 20, 0, 11)]
    [InlineData(SearchDirection.ToWest, 0, 10, 0, 20)]
    [InlineData(SearchDirection.ToEast, 10, 20, 0, 20)]
    public void A_platoon_may_spread_to_one_side_only(SearchDirection direction, int west, int east, int south, int north) =>
        Assert.All(Place(new CostMap(20, 20), 60, direction: direction), member =>
        {
            Assert.InRange(member.X, west, east);
            Assert.InRange(member.Z, south, north);
        });

    [Fact]
    public void Too_little_room_leaves_some_without_a_place()
    {
        var positions = Place(new CostMap(20, 20), 100, range: 3, isRoom: false);

        // A circle of radius 3 covers about 28 cells, far fewer than the 100 asked for. Those
        // found are still returned although the search reports failure.
        Assert.InRange(positions.Count, 20, 40);
        Assert.All(positions, member => Assert.InRange(Vector3.Distance(centre, member), 0, 3.4f));
        // The centre lies outside a map of 10 by 10, so not even one place is found.
        Assert.Empty(Place(new CostMap(10, 10), 1, isRoom: false));
    }

    [Fact]
    public void Every_cell_looked_at_draws_two_numbers()
    {
        var (random, same) = (new QVRandom(3), new QVRandom(3));
        var fill = new FloodFill(new CostMap(20, 20), random);
        fill.FindPositions(centre, 3, [], false, 0, Vector3.Zero, 0, SearchDirection.AllAround);
        // Three places on open ground mean three cells and six draws. Another number of draws
        // would shift whatever is drawn from the same random afterwards.
        for (var draw = 0; draw < 6; draw++)
            _ = same.Value;

        Assert.Equal(same.Value, random.Value);
    }
}
