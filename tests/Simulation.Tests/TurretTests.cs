/*
 * Checks how turrets and handheld weapons turn, aim, reload and fire, without a whole battle
 * around them. Build sets up a turret on a bare battlefield, TargetAt puts a building before it,
 * and Run moves time on by updating the turret alone. A shot shows up as an event of the
 * battlefield, where Shot picks up the latest one. Firing doesn't check the aim in these tests, so
 * they ask IsAimed separately.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.AI;
using Kelvarn.AI.AIMath;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Buildings;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Projectiles;
using Kelvarn.AI.Targets;
using Kelvarn.AI.Weapons;

/// <summary>Weapons that stand at (25, 0, 25) and look ahead.</summary>
public class TurretTests
{
    static readonly Vector3 Place = new(25, 0, 25);
    static readonly TurretData Data = Units.Turret() with { TurnSpeed = 90, Range = 20, ReturnToForward = true };

    readonly Battlefield battlefield = new(50, 50, 0);
    readonly MissileCollection missiles;

    public TurretTests()
    {
        var locator = new TargetLocator(battlefield, TestBattle.Preferences, () => []);
        missiles = new MissileCollection(battlefield, locator, new AreaBuffCollection(battlefield, locator), TestBattle.NoClasses);
    }

    /// <summary>
    /// The target is 10 to the right with a radius of 1, so the shot goes to x = 35 - 1 = 34.
    /// </summary>
    [Fact]
    public void A_turret_turns_to_its_target_and_fires_at_its_rim()
    {
        var turret = Build(Data);
        turret.Target = TargetAt(35, 25);

        // A quarter turn at 90 degrees a second.
        Run(turret, 0.9f);
        Assert.False(turret.IsAimed());
        Run(turret, 0.1f);
        Assert.True(turret.IsAimed());

        Assert.True(turret.Fire());
        var shot = Shot();
        Near(new Vector3(34, 0, 25), shot.TargetPos);
        Near(Vector3.UnitX, shot.Direction);
    }

    /// <summary>
    /// The bounds are given in reverse, 2 as the least and 1 as the most, and the wait must still
    /// lie between them: not over after 0.9 s, but over after 0.9 + 1.2 = 2.1 s.
    /// </summary>
    [Fact]
    public void A_new_turret_is_loaded_and_then_takes_its_time()
    {
        var turret = Build(Data with { MinSecondsBetweenShot = 2, MaxSecondsBetweenShot = 1 });
        turret.Target = TargetAt(25, 35);
        Assert.True(turret.IsReloaded());

        turret.Fire();
        Run(turret, 0.9f);
        Assert.False(turret.IsReloaded());
        Run(turret, 1.2f);
        Assert.True(turret.IsReloaded());
    }

    /// <summary>
    /// The target is at 90 degrees to the left. Alone, the turret stops at its limit of 45. With a
    /// turning base it gets all the way, and 5 s are plenty for 90 degrees even at the base's 30 a
    /// second. LocalForward includes the turn of the base.
    /// </summary>
    [Theory]
    [InlineData(false, 45, false)]
    [InlineData(true, 90, true)]
    public void Beyond_its_limit_a_turret_needs_a_base_that_turns(bool baseTurns, float yaw, bool isAimed)
    {
        var turret = Build(Data with { YawLimit = 45, EnableBaseRotation = baseTurns, BaseTurnSpeed = 30 });
        turret.Target = TargetAt(15, 25);

        Run(turret, 5);

        Near(Vector3Utility.CreateVectorWithYaw(-yaw), turret.LocalForward);
        Assert.Equal(isAimed, turret.IsAimed());
    }

    [Fact]
    public void A_turret_on_a_turning_vehicle_keeps_its_target_in_sight()
    {
        var turret = Build(Data);
        turret.Target = TargetAt(25, 35);

        // One degree in each step of 0.02 s is 50 degrees a second, which the turret can outrun
        // with its 90. The last heading is 179, so in the vehicle's own frame the target ends up
        // at -179.
        for (var yaw = 0; yaw < 180; yaw++)
            turret.Update(Place, Vector3Utility.CreateVectorWithYaw(yaw), TestBattle.Step);

        Assert.True(turret.IsAimed());
        Near(Vector3Utility.CreateVectorWithYaw(-179), turret.LocalForward);
    }

    /// <summary>
    /// Between 10 and 50 the pitch changes evenly. With a limit of 60 it falls from 60 to 45, so
    /// 30, being halfway, gives 52.5. It stays at 45 beyond 50 but goes on rising below 10: 5 gives
    /// 60 + 5 * 15 / 40 = 61.875. With a limit of 30 it rises from 0, so halfway gives 15.
    /// </summary>
    [Theory]
    // In a high arc, the nearest targets need the steepest shot; level guns are raised for the farthest.
    [InlineData(60, 10, 60)]
    [InlineData(60, 30, 52.5f)]
    [InlineData(60, 70, 45)]
    [InlineData(60, 5, 61.875f)]
    [InlineData(30, 30, 15)]
    [InlineData(30, 60, 30)]
    public void A_gun_is_raised_for_the_distance(float pitchLimit, float distance, float pitch) =>
        Assert.Equal(pitch, Missile.CalculatePitch(Vector3.Zero, new(0, 0, distance), pitchLimit, 10, 50), 0.1f);

    [Fact]
    public void A_gun_fires_only_when_it_is_raised()
    {
        var turret = Build(Data with { PitchLimit = 60, DefaultTurretPitch = 0, TurnSpeed = 45 });
        turret.Target = TargetAt(25, 45);

        // The target is straight ahead, so only the pitch has to change: 45 degrees at 45 a second
        // take one second.
        Run(turret, 0.9f);
        Assert.False(turret.IsAimed());
        Run(turret, 0.1f);
        Assert.True(turret.IsAimed());

        turret.Fire();
        Assert.Equal(45, Vector3Utility.Angle(Vector3.UnitZ, Shot().Direction), 3f);
        Assert.True(Shot().Direction.Y > 0);
    }

    [Fact]
    public void Without_a_target_a_turret_looks_to_one_side_and_the_other()
    {
        var turret = Build(Data with { ReturnToForward = false });
        var sides = new List<int>();
        for (var time = 0f; time < 200; time += TestBattle.Step)
        {
            Run(turret, TestBattle.Step);
            // A side is noted only when the sign of X changes, so the count tells how often the
            // turret has swung across, not how many steps it took. Exactly ahead has the sign 0
            // and counts as a side too.
            if (sides.Count == 0 || sides[^1] != MathF.Sign(turret.LocalForward.X))
                sides.Add(MathF.Sign(turret.LocalForward.X));
            Assert.InRange(Vector3Utility.Angle(Vector3.UnitZ, turret.LocalForward), 0, 30);
        }
        Assert.True(sides.Count > 5);
    }

    [Fact]
    public void A_turret_may_go_back_to_rest_instead()
    {
        var turret = Build(Data with { DefaultTurretYaw = 180 });
        turret.Target = TargetAt(25, 35);
        // Half a turn takes 2 s at 90 degrees a second, so 3 s are enough both ways.
        Run(turret, 3);
        Near(Vector3.UnitZ, turret.LocalForward);

        turret.Target = null;
        Run(turret, 3);

        // Compared exactly, not with Near: the turret has to settle on its resting direction, not
        // just come close.
        Assert.Equal(Vector3Utility.CreateVectorWithYaw(180), turret.LocalForward);
    }

    [Fact]
    public void An_order_to_aim_at_a_point_outweighs_the_target()
    {
        var turret = Build(Data);
        turret.TargetToPoint(new Vector3(35, 0, 25));
        turret.Target = TargetAt(25, 35);
        Run(turret, 2);
        Near(Vector3.UnitX, turret.LocalForward);

        // The zero vector withdraws the order. Setting the same target again then runs the setter
        // without an order in its way.
        turret.TargetToPoint(Vector3.Zero);
        turret.Target = turret.Target;
        Run(turret, 2);
        Near(Vector3.UnitZ, turret.LocalForward);
    }

    /// <summary>
    /// The target's centre is at z = 35. The turret's shot lands 100 behind it, the soldier's 1
    /// before it.
    /// </summary>
    [Theory]
    // A turret's miss flies far over its target, a soldier's goes down before it.
    [InlineData(true, 135)]
    [InlineData(false, 34)]
    public void A_shot_may_miss(bool isTurret, float landsAt)
    {
        MissileWeapon weapon = isTurret
            ? Build(Data)
            : new Weapon(new AIGuid(1), battlefield, missiles, Units.Handheld(), new Ammo(10));
        weapon.Update(Place, Vector3.UnitZ, 0);
        weapon.Target = TargetAt(25, 35);
        // A probability of 1 makes the miss certain, whatever the random numbers are.
        weapon.UpdateMissProbability(1);

        weapon.Fire();

        Near(new Vector3(25, 0, landsAt), Shot().TargetPos);
        Assert.True(((Missile)Shot()).MissTarget);
    }

    /// <summary>
    /// A target 1 to the side at 10 ahead is about 5.7 degrees off, just over the threshold of 5 in
    /// the handheld data.
    /// </summary>
    [Theory]
    [InlineData(26, 35, false)]
    [InlineData(25, 35, true)]
    // Over the weapon, every way is right.
    [InlineData(25, 25, true)]
    public void A_handheld_weapon_is_aimed_by_whoever_carries_it(int x, int z, bool isAimed)
    {
        var weapon = new Weapon(new AIGuid(1), battlefield, missiles, Units.Handheld(), new Ammo(10));
        weapon.Update(Place, Vector3.UnitZ, 0);
        Assert.False(weapon.IsAimed());

        weapon.Target = TargetAt(x, z);

        Assert.Equal(isAimed, weapon.IsAimed());
    }

    [Fact]
    public void A_disabled_weapon_does_not_fire()
    {
        var turret = Build(Data);
        turret.Target = TargetAt(25, 35);
        turret.Disabled = true;

        Assert.False(turret.Fire());
        Assert.Empty(battlefield.Events);
    }

    /// <summary>
    /// Both modifiers at 1 leave the speeds of the data as they are. The update of no length gives
    /// the turret its place and heading before a test sets a target.
    /// </summary>
    Turret Build(TurretData data)
    {
        var turret = new Turret(new AIGuid(1), battlefield, missiles, data, new Ammo(10))
        {
            FireRateBuff = 1,
            TurnSpeedModifier = 1,
        };
        turret.Update(Place, Vector3.UnitZ, 0);
        return turret;
    }

    /// <summary>
    /// The command takes the corner, so 1 is taken off each way to put the centre at (x, z). Its
    /// radius is 1.
    /// </summary>
    Building TargetAt(int x, int z) => new(
        new SpawnBuilding(new AIGuid(2), x - 1, z - 1, 2, 2) { Health = 100 }, battlefield, []);

    IMissile Shot() => battlefield.Events.OfType<MissileSpawned>().Last().Missile;

    static void Run(Turret turret, float seconds)
    {
        // Rounded to whole steps: 0.9 s are 45 updates.
        for (var steps = MathF.Round(seconds / TestBattle.Step); steps > 0; steps--)
            turret.Update(Place, Vector3.UnitZ, TestBattle.Step);
    }

    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.1f, $"expected {expected}, but it is {actual}");
}
