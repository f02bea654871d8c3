/*
 * Checks the geometry of lanes and obstacles on the ground, where a point is an x and a z at
 * height zero. The helpers at the end turn pairs of numbers into waypoints. Lanes are put into a
 * LaneSystem, which is asked about tiles and drop zones; bare points become a PolygonalObstacle,
 * which is asked what it contains and which way leads out.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Battle;

public sealed class LaneTests : GameFixture
{
    /// <summary>
    /// The lane runs at x = 10 from z = 0 to z = 20. A tile exactly 7 to the side is still inside,
    /// one 8 to the side is not, and one exactly 7 beyond an end is already outside.
    /// </summary>
    [Theory]
    [InlineData(17, 10, true)]
    [InlineData(3, 10, true)]
    [InlineData(10, 10, true)]
    [InlineData(10, 27, false)]
    [InlineData(10, -7, false)]
    [InlineData(18, 10, false)]
    public void A_lane_reaches_half_its_width_to_each_side_and_beyond_its_ends(float x, float z, bool isInside)
    {
        var lanes = Stage.Instantiate(() => new LaneSystem { Lanes = [Lane((10, 0), (10, 20))] });
        Assert.Equal(isInside, lanes.IsTileInsideLanes(new(x, z)));
    }

    [Fact]
    public void Troops_may_be_dropped_up_to_the_first_point_that_is_locked()
    {
        var lane = Lane((10, 0), (10, 20), (10, 40), (10, 60));
        var lanes = Stage.Instantiate(() => new LaneSystem { Lanes = [lane] });
        Frames(1);
        Assert.True(lanes.IsTileInsideDropZone(new(10, 10)));
        Assert.False(lanes.IsTileInsideDropZone(new(10, 40)));
        lane.UnlockWaypoints(2);
        Assert.True(lanes.IsTileInsideDropZone(new(10, 50)));
        // The outline goes up one side and down the other: 10 - 7 = 3 and 10 + 7 = 17 for x, and
        // the ends lie at 0 - 7 = -7 and 40 + 7 = 47 for z.
        Assert.Equal(
            [new(3, -7), new(3, 20), new(3, 47), new(17, 47), new(17, 20), new(17, -7)],
            lanes.GetLaneDropZonePoints([.. lane.Waypoints.Take(3)]));
    }

    [Fact]
    public void An_obstacle_covers_what_lies_between_its_corners()
    {
        var obstacle = new PolygonalObstacle([.. Points((0, 0), (4, 0), (4, 4), (2, 2), (0, 4))]);
        Assert.True(obstacle.Contains2DPoint(new(1, 1)));
        // This point lies in the notch above the inner corner (2, 2), so a test of the bounding
        // box alone would wrongly accept it.
        Assert.False(obstacle.Contains2DPoint(new(2, 3)));
        Assert.False(obstacle.Contains2DPoint(new(5, 1)));
    }

    /// <summary>
    /// The way out is as long as what is missing to the reach of 2. At x = 5 the edge at 4 is 1
    /// away, which leaves 1 to go; from 3.5, inside, it is 0.5 to the edge plus 2; at 7 the
    /// distance is 3 and nothing is left.
    /// </summary>
    [Theory]
    [InlineData(5, 1, 1, 0)]
    [InlineData(3.5f, 1, 2.5f, 0)]
    [InlineData(2, -1.5f, 0, -0.5f)]
    [InlineData(7, 1, 0, 0)]
    public void Whoever_stands_too_near_to_an_obstacle_goes_straight_away_from_it(float x, float z, float wayX, float wayZ)
    {
        var obstacle = new PolygonalObstacle([.. Points((0, 0), (4, 0), (4, 2), (0, 2))]);
        Assert.Equal(new Vector2(wayX, wayZ), obstacle.WayOut(new(x, z), reach: 2));
    }

    static Lane Lane(params (float X, float Z)[] points) => new() { Waypoints = [.. Points(points)] };

    static IEnumerable<Waypoint> Points(params (float X, float Z)[] points) => points.Select(point =>
    {
        var waypoint = new Waypoint();
        waypoint.Object.LocalPosition = new Vector3(point.X, 0, point.Z);
        return waypoint;
    });
}
