/*
 * Checks the geometry helpers used for finding ways: headings, ranges, crossings of circles and
 * lines, and blocked straight ways. They are static and keep no state between calls, and only the
 * last test needs a map, drawn as a Battleground.
 */
namespace Kelvarn.Tests.Navigation;

using System.Numerics;
using Kelvarn.AI.Nav;

public class GeometryTests
{
    [Fact]
    public void Every_heading_is_the_move_that_leads_there()
    {
        for (var heading = 0; heading < TileNeighbor.Count; heading++)
        {
            Helper.GetXZFromDirection(heading, out var x, out var z);
            Assert.Equal(heading, Helper.GetDirectionFromXZ(x, z));
        }
        // No move at all has no heading and falls back to north.
        Assert.Equal(TileNeighbor.North, Helper.GetDirectionFromXZ(0, 0));
    }

    /// <summary>
    /// The outer limit is 3 + 1 = 4 and the inner one stays 2; both limits themselves count as
    /// within.
    /// </summary>
    [Theory]
    [InlineData(1.9f, false)]
    [InlineData(2, true)]
    [InlineData(4, true)]
    [InlineData(4.1f, false)]
    public void The_radius_of_a_target_widens_only_the_outer_range(float distance, bool isWithin) =>
        Assert.Equal(isWithin, Helper.IsWithinRange(
            Vector3.Zero, new Vector3(0, 0, distance), radius: 1, range: 3, innerRange: 2));

    [Fact]
    public void Circles_cross_twice_unless_one_lies_outside_or_inside_the_other()
    {
        Assert.True(Helper.FindCircleCircleIntersect(0, 0, 5, 6, 0, 5, out var first, out var second));
        // With radii of 5 and centres 6 apart the crossings lie at x = 3 and z = ±4, the lower z
        // first.
        Assert.Equal((new Vector3(3, 0, -4), new Vector3(3, 0, 4)), (first, second));

        Assert.False(Helper.FindCircleCircleIntersect(0, 0, 5, 11, 0, 5, out _, out _));
        Assert.False(Helper.FindCircleCircleIntersect(0, 0, 5, 1, 0, 3, out _, out _));
        // Identical circles share all their points, so there is no pair to return.
        Assert.False(Helper.FindCircleCircleIntersect(0, 0, 5, 0, 0, 5, out _, out _));
    }

    [Theory]
    [InlineData(4, 2, true)]
    [InlineData(4, -4, false)]
    [InlineData(9, 1, false)]
    public void Lines_cross_also_beyond_their_ends(float x, float z, bool isBetweenEnds)
    {
        // The second line meets z = 0 at x = 2.67 in the first case, before its own start in the
        // second, and at x = 5.5, past the end of the first line, in the third. The crossing is
        // returned even when the answer is false.
        var crosses = Helper.LinesIntersect(
            Vector3.Zero, new Vector3(4, 0, 0), new Vector3(2, 0, -1), new Vector3(x, 0, z), out var at);

        Assert.Equal(isBetweenEnds, crosses);
        Assert.Equal(0, at.Z, 4);
    }

    [Fact]
    public void A_straight_way_is_blocked_by_whatever_lies_on_it()
    {
        var ground = new Battleground(
            """
            ......
            ..#...
            ......
            """);

        Assert.True(Helper.IsPathBlocked(0, 1, 5, 1, ground.Map));
        // This diagonal passes through the obstacle at (2, 1). The top row of the drawing is z =
        // 2, which is free.
        Assert.True(Helper.IsPathBlocked(0, 0, 4, 2, ground.Map));
        Assert.False(Helper.IsPathBlocked(0, 2, 5, 2, ground.Map));
    }
}
