/*
 * Checks how walkers choose their next place, both in the graph of connected waypoints and by
 * letting them walk. The first test asks the graph directly. The others put a guard or a walker on
 * a round into the stage, and Follow turns his positions over 240 seconds into a list of stays,
 * each with the index of a point and the seconds spent there. The tests then compare the order of
 * these stays or their length.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Base;
using Kelvarn.Engine;

/// <summary>Where people go in a base.</summary>
public sealed class PathTests : GameFixture
{
    /// <summary>Where one stands who is near none of them.</summary>
    const int OnTheWay = -1;

    static readonly Vector3[] points = [new(0, 0, 0), new(20, 0, 0), new(20, 0, 20)];

    [Fact]
    public void Whoever_walks_about_turns_back_only_where_his_way_ends()
    {
        Vector3 door = new(0, 0, 0), corner = new(10, 0, 0), gate = new(20, 0, 0), yard = new(10, 0, 10), tower = new(90, 0, 0);
        // The three ways name six places, but the corner lies on two of them and becomes one
        // waypoint, which leaves five and joins the ways there.
        var places = LOD1ConnectedWaypoint.Connect([[door, corner, gate], [yard, corner], [tower]]);
        Assert.Equal(5, places.Count);

        // The choice at the corner varies, so it is asked 100 times: both other neighbours must
        // turn up, and the door he came from must not.
        var seen = Enumerable.Range(0, 100).Select(_ => At(corner).NextWaypoint(At(door))!.Position).ToHashSet();
        Assert.Equal([gate, yard], seen.OrderByDescending(place => place.X));
        // The door has the corner as its only neighbour, so he may turn back here; the tower has
        // none and yields null.
        Assert.Same(At(corner), At(door).NextWaypoint(At(corner)));
        Assert.Null(At(tower).NextWaypoint(null));

        LOD1ConnectedWaypoint At(Vector3 place) => places.Single(each => each.Position == place);
    }

    /// <summary>
    /// With a switching of 1 he turns before each step: from 0 backwards to 2, then forwards from 2
    /// round to 0, which gives 0, 2, 0, 2. With 0 he keeps his direction and wraps round at the
    /// ends.
    /// </summary>
    [Theory]
    [InlineData(true, 0, new[] { 0, 1, 2, 0, 1 })]
    [InlineData(false, 0, new[] { 0, 2, 1, 0, 2 })]
    [InlineData(true, 1, new[] { 0, 2, 0, 2, 0 })]
    public void A_guard_watches_his_points_in_turn(bool isForward, float switching, int[] order)
    {
        var guard = new LOD1AmbientAnimations([.. points.Select(point => new LOD1Waypoint(point))])
        {
            PatrolForward = isForward,
            SwitchProbability = switching,
        };
        Assert.Equal(order, Follow(guard).Select(stay => stay.Point).Take(order.Length));
    }

    [Fact]
    public void A_guard_of_a_single_point_stays_there()
    {
        var guard = new LOD1AmbientAnimations([new LOD1Waypoint(points[1])]);
        Assert.Equal([1], Follow(guard).Select(stay => stay.Point));
    }

    [Fact]
    public void Whoever_does_his_round_looks_about_two_to_four_times_at_each_place()
    {
        const float look = 3;
        var round = new AmbientNavigation(points);
        round.Object.Add(new Animator([new MotionClip("Idle", look) { Loops = true }]));
        // The first and the last stay are dropped, as the end of the watch may cut the last one
        // short.
        var stays = Follow(round).Skip(1).SkipLast(1).ToList();
        // With a look of 3 seconds a stay lasts from 6 to 12 seconds, and 3 more are allowed for
        // walking within reach of the point.
        Assert.Equal([0, 1, 2, 0], stays.Select(stay => stay.Point).Take(4));
        // He slows down for nothing, but the last and first steps are near as well.
        Assert.All(stays, stay => Assert.InRange(stay.Seconds, 2 * look, 4 * look + 3));
    }

    /// <summary>Where he has been within a few minutes, one after the other, and for how long.</summary>
    List<(int Point, float Seconds)> Follow(Component walker)
    {
        const float step = 0.1f;
        Stage.Instantiate(() => walker);
        List<(int Point, float Seconds)> stays = [];
        var before = OnTheWay;
        for (var time = 0f; time < 240; time += step)
        {
            Frames(1, step);
            var near = Array.FindIndex(points, point => Vector3.Distance(point, walker.Object.Position) < 1.4f);
            // A new stay starts at 0 seconds and each further near frame adds a step. The second
            // branch can rely on an entry, since near equals before only after one was added.
            if (near != OnTheWay && near != before)
                stays.Add((near, 0));
            else if (near != OnTheWay)
                stays[^1] = (near, stays[^1].Seconds + step);
            // Who turns round there may take a step aside.
            if (near != OnTheWay || before != OnTheWay && Vector3.Distance(points[before], walker.Object.Position) > 5)
                before = near;
        }
        return stays;
    }
}
