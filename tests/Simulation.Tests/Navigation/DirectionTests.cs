/*
 * Checks the vector and quaternion helpers that aim and turn units. Yaw 0 is straight ahead along
 * Z and yaw 90 points along X. Computed directions are compared through AssertNear, which allows
 * for rounding, while a finished turn must equal its goal exactly.
 */
namespace Kelvarn.Tests.Navigation;

using System.Numerics;
using Kelvarn.AI.AIMath;

public class DirectionTests
{
    static Vector3 Yaw(float degrees) => Vector3Utility.CreateVectorWithYaw(degrees);

    static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-5f, $"expected {expected}, got {actual}");

    /// <summary>
    /// The zero vector has no direction, yet it must give 90 degrees and not NaN.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, 0)]
    [InlineData(0, 0, -3, 180)]
    [InlineData(5, 0, 0, 90)]
    [InlineData(0, 0, 0, 90)]
    public void Angles_are_measured_from_straight_ahead(float x, float y, float z, float degrees) =>
        Assert.Equal(degrees, Vector3Utility.Angle(Vector3.UnitZ, new Vector3(x, y, z)), 3);

    [Fact]
    public void A_turn_goes_as_far_as_allowed_and_ends_exactly_on_its_goal()
    {
        var goal = Yaw(90);
        var turned = Vector3Utility.RotateTowards(Vector3.UnitZ, goal, 30);

        AssertNear(Yaw(30), turned);
        // Only 60 degrees are left and 61 are allowed, so the turn stops at the goal and does not
        // overshoot.
        Assert.Equal(goal, Vector3Utility.RotateTowards(turned, goal, 61));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(37)]
    [InlineData(211)]
    public void Whoever_faces_away_turns_on_the_ground_until_he_faces_his_goal(float yaw)
    {
        var (facing, goal) = (Yaw(yaw), Yaw(yaw + 180));
        for (var step = 0; step < 18; step++)
        {
            // The extra thousandth makes 18 steps add up to 180.018 degrees, so rounding cannot
            // leave the last one short of the goal.
            var next = Vector3Utility.RotateTowards(facing, goal, 10.001f);
            Assert.InRange(Vector3Utility.Angle(facing, next), 9.8f, 10.2f);
            // Between opposite directions any axis would do for the turn; a height of 0 shows that
            // it goes around the vertical one.
            Assert.Equal(0, next.Y);
            facing = next;
        }
        Assert.Equal(goal, facing);
    }

    [Theory]
    [InlineData(30, 40, 70)]
    [InlineData(30, -40, -10)]
    [InlineData(180, 90, 270)]
    public void Yaws_add_up(float mount, float turret, float world) =>
        AssertNear(Yaw(world), Vector3Utility.CombineYaw(Yaw(mount), Yaw(turret)));

    [Fact]
    public void A_raised_gun_points_up_wherever_its_mount_faces()
    {
        // A negative pitch raises the gun: -20 gives a height of sin 20, and the rest, cos 20,
        // points along X where the mount faces.
        var gun = Vector3Utility.CombinePitch(Yaw(90), Vector3Utility.CreateVectorWithPitch(-20));

        AssertNear(new Vector3(MathF.Cos(20 * MathF.PI / 180), MathF.Sin(20 * MathF.PI / 180), 0), gun);
    }

    [Fact]
    public void A_target_right_overhead_still_gives_a_direction() =>
        Assert.Equal(1, Vector3Utility.CombineYaw(Vector3.UnitY, Yaw(15)).Length(), 5);

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(0, 0, -1)]
    [InlineData(1, 2, -3)]
    [InlineData(-4, -1, 0.5f)]
    public void A_look_rotation_takes_the_forward_axis_to_its_direction(float x, float y, float z)
    {
        var direction = Vector3.Normalize(new Vector3(x, y, z));
        var look = QuaternionUtility.LookRotation(direction, Vector3.UnitY);

        AssertNear(direction, QuaternionUtility.Rotate(look, Vector3.UnitZ));
        // Many rotations take Z to the direction; this rules out those that turn the unit upside
        // down, also for the half turn to (0, 0, -1).
        Assert.True(QuaternionUtility.Rotate(look, Vector3.UnitY).Y > 0);
    }
}
