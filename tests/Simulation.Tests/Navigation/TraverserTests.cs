/*
 * Drives the path followers by hand, step by step, and checks their movement without searches or a
 * scheduler. Walker and Driver build movers that face along Z, Path turns points into a list for
 * Init, and StepsUntilDone calls Update until the mover reports Done. Walkers are held to exact
 * positions and step counts, since they move at constant speed. Steered movers are held to limits
 * of speed, acceleration and turning instead, and the tests name where wheels differ from tanks
 * and aircraft.
 */
namespace Kelvarn.Tests.Navigation;

using System.Numerics;
using Kelvarn.AI.AIMath;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;

public class TraverserTests
{
    const float dt = 0.02f;

    static readonly CostMap map = new(40, 40);

    static PathTraverserBiped Walker(float x = 0) =>
        new(new AIGuid(1), new Vector3(x, 0, 0), Vector3.UnitZ, map, new BipedNavData(1, MaxSpeed: 1, 90));

    // All of them drive 2 cells a second, turn by 90 degrees and gain 2 cells a second.
    static IPathTraverser Driver(string kind) => kind switch
    {
        "tank" => new PathTraverserTank(new AIGuid(1), Vector3.Zero, Vector3.UnitZ, map, new TankNavData(1, 2, 90, 2)),
        "vehicle" => new PathTraverserVehicle(new AIGuid(1), Vector3.Zero, Vector3.UnitZ, map, new VehicleNavData(1, 2, 90, 2)),
        _ => new PathTraverserFlying(Vector3.Zero, Vector3.UnitZ, new FlyingNavData(1, 2, 90, 2)),
    };

    static List<Vector3> Path(params (float X, float Z)[] points) =>
        [.. points.Select(point => new Vector3(point.X, 0, point.Z))];

    static void AssertAt(float x, float z, IPathTraverser mover) =>
        Assert.True(Vector3.Distance(new Vector3(x, 0, z), mover.Get().Position) < 1e-4f, $"stands at {mover.Get().Position}");

    /// <summary>
    /// Returns the number of updates until Done, at least one, as it updates before it asks. The
    /// optional check sees the states before and after each update. A mover that never arrives ends
    /// in an exception instead of an endless loop.
    /// </summary>
    static int StepsUntilDone(IPathTraverser mover, float step, Action<TraverseState, TraverseState>? check = null)
    {
        for (var steps = 1; steps < 10_000; steps++)
        {
            var before = mover.Get();
            mover.Update(step);
            check?.Invoke(before, mover.Get());
            if (mover.Get().Done)
                return steps;
        }
        throw new InvalidOperationException($"Still under way at {mover.Get().Position}");
    }

    [Fact]
    public void A_walker_turns_at_corners_and_stops_exactly_on_the_last_point()
    {
        var walker = Walker();
        walker.Init(Path((0, 0), (1, 0), (1, 1)), null);

        for (var step = 0; step < 4; step++)
            walker.Update(0.3f);

        // Three steps of 0.3 lead to x = 0.9. The 0.1 left to the corner is less than a step, so
        // the fourth goes 0.3 along the next leg and the corner itself is not touched.
        AssertAt(0.9f, 0.3f, walker);
        Assert.Equal(Vector3.UnitZ, walker.Get().Direction);
        // Two more steps reach z = 0.9 and the third lands on the end. The position is compared
        // exactly, because the walker is set on the last point rather than adding up to it.
        Assert.Equal(3, StepsUntilDone(walker, 0.3f));
        Assert.Equal(new Vector3(1, 0, 1), walker.Get().Position);
    }

    /// <summary>
    /// At speed 1 a step of 0.5 s covers half a cell. From 0.5, on the path, only the 1.5 cells
    /// ahead are walked: 3 steps. From 3, off the path, the walker first goes back to its
    /// beginning, 6 steps, and then along it, 4 more.
    /// </summary>
    [Theory]
    [InlineData(0, 4)]
    [InlineData(0.5f, 3)]
    [InlineData(3, 10)]
    public void A_walker_begins_where_it_stands(float from, int steps)
    {
        var walker = Walker(from);
        walker.Init(Path((0, 0), (2, 0)), null);

        Assert.Equal(steps, StepsUntilDone(walker, 0.5f));
        AssertAt(2, 0, walker);
    }

    [Fact]
    public void Frozen_on_the_way_or_before_it_a_walker_goes_on_from_where_it_stood()
    {
        var walker = Walker();
        // Set before Init on purpose: a new path must not reset the modifier.
        walker.UpdateSpeedModifier(0);
        walker.Init(Path((0, 0), (2, 0), (2, 2)), null);
        Walk(5);
        AssertAt(0, 0, walker);

        walker.UpdateSpeedModifier(0.5f);
        Walk(2);
        AssertAt(1, 0, walker);

        walker.UpdateSpeedModifier(0);
        Walk(100);
        walker.UpdateSpeedModifier(1);
        // One cell is left on the first leg and two on the second, so 3 s at full speed. One step
        // either way allows for rounding and the corner.
        Assert.InRange(StepsUntilDone(walker, dt), 3 / dt - 1, 3 / dt + 1);
        AssertAt(2, 2, walker);

        void Walk(int seconds)
        {
            for (var step = 0; step < seconds / dt; step++)
                walker.Update(dt);
        }
    }

    [Fact]
    public void Without_a_way_a_mover_stands()
    {
        foreach (var mover in (IPathTraverser[])[Walker(), Driver("tank"), Driver("vehicle"), Driver("aircraft")])
        {
            mover.Init(Path((0, 0), (5, 0)), null);
            Assert.False(mover.Get().Done);
            // An empty path has to end the one under way, not merely be ignored.
            mover.Init([], null);
            Assert.True(mover.Get().Done);

            mover.Init(Path((0, 0), (5, 0)), null);
            mover.CompletePath();
            Assert.True(mover.Get().Done);
        }
    }

    [Theory]
    [InlineData("tank", 0)]
    [InlineData("vehicle", -2)]
    [InlineData("aircraft", 0)]
    public void Whatever_is_steered_follows_its_path_within_its_powers(string kind, float lowestSpeed)
    {
        var driver = Driver(kind);
        // The path runs 8 cells east and then 8 north, one point to a cell. As the movers face
        // north at first, they have to make a quarter turn at the start and another at the corner.
        var east = Enumerable.Range(0, 9).Select(x => ((float)x, 0f));
        var north = Enumerable.Range(1, 8).Select(z => (8f, (float)z));
        driver.Init(Path([.. east, .. north]), null);

        StepsUntilDone(driver, dt, (before, after) =>
        {
            Assert.InRange(after.Speed, lowestSpeed, 2);
            // Gaining speed is limited to 2 × 0.02 = 0.04 a step, while braking may take up to
            // 0.2, five times as much.
            Assert.InRange(after.Speed - before.Speed, -0.2f, 2 * dt + 1e-5f);
            Assert.InRange(Vector3Utility.Angle(before.Direction, after.Direction), 0, 90 * dt + 0.05f);
            Assert.InRange(after.Position.X, -1.5f, 9.5f);
            Assert.InRange(after.Position.Z, -1.5f, 8.5f);
        });

        var end = driver.Get().Position;
        // The height is copied from the mover, so only the distance on the ground counts. Each
        // kind brings its own tolerance in MaxError.
        Assert.True(Vector3.Distance(new Vector3(8, end.Y, 8), end) < driver.MaxError, $"stopped at {end}");
    }

    /// <summary>
    /// The goal lies exactly behind, so no side is nearer for turning, yet each mover must begin to
    /// turn. Ten steps at 1.8 degrees make at most 18 of the 180, so tank and aircraft are still
    /// turning without speed, while the vehicle already rolls backwards.
    /// </summary>
    [Theory]
    [InlineData("tank", 0)]
    [InlineData("vehicle", -1)]
    [InlineData("aircraft", 0)]
    public void Only_wheels_reverse_when_the_way_leads_back(string kind, int sign)
    {
        var driver = Driver(kind);
        driver.Init(Path((0, 0), (0, -10)), null);

        for (var step = 0; step < 10; step++)
            driver.Update(dt);

        Assert.Equal(sign, Math.Sign(driver.Get().Speed));
        Assert.NotEqual(Vector3.UnitZ, driver.Get().Direction);
    }

    [Theory]
    [InlineData("tank", 0)]
    [InlineData("vehicle", 1)]
    [InlineData("aircraft", 0)]
    public void Cold_stops_everything_but_wheels(string kind, int sign)
    {
        var driver = Driver(kind);
        driver.Init(Path((0, 0), (0, 30)), null);
        // Two seconds are enough to reach full speed, and the 30 cells are too long to be finished
        // by then, so a halt can come only from the cold.
        for (var step = 0; step < 100; step++)
            driver.Update(dt);

        driver.UpdateSpeedModifier(0);
        var before = driver.Get().Position;
        driver.Update(dt);

        Assert.Equal(sign, Math.Sign(driver.Get().Position.Z - before.Z));
    }

    /// <summary>
    /// The point lies 90 degrees to the side; half a second at 90 degrees a second covers 45 of
    /// them. The vehicle stays as it is, because it turns only while driving.
    /// </summary>
    [Theory]
    [InlineData("tank", 45)]
    [InlineData("vehicle", 0)]
    [InlineData("aircraft", 45)]
    public void Wheels_never_turn_only_to_aim(string kind, float degrees)
    {
        var driver = Driver(kind);
        driver.RotateTowards(0.5f, new Vector3(10, 3, 0));

        Assert.Equal(degrees, Vector3Utility.Angle(Vector3.UnitZ, driver.Get().Direction), 2);
    }
}
