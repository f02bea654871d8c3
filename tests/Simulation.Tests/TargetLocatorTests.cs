/*
 * Checks which targets a battle's locator finds, and in which order. Each test spawns platoons
 * into a battle that isn't playing, then asks the locator by weight, circle or polygon. The
 * answers land in one shared list, so each has to be checked before the next query replaces it.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.AI;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Buildings;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Targets;
using Kelvarn.AI.Weapons;

public class TargetLocatorTests
{
    readonly TestBattle battle = new(play: false);
    readonly List<ITarget> found = [];

    TargetLocator Locator => battle.Battle.BattleSim.TargetLocator;

    /// <summary>
    /// Range is measured over the ground to the target's rim, so the height of 30 doesn't count.
    /// With a radius of 2, the outer limit is 10 + 2 = 12 and the inner one 5 - 2 = 3, both
    /// inclusive.
    /// </summary>
    [Theory]
    [InlineData(12, true)]
    [InlineData(12.1f, false)]
    [InlineData(3, true)]
    [InlineData(2.9f, false)]
    public void A_target_is_in_reach_with_any_part_of_it(float distance, bool isInReach)
    {
        var target = new Building(new SpawnBuilding(default, 0, 0, 4, 4), battle.Battle.Battlefield, []);

        Assert.Equal(2, target.Radius);
        Assert.Equal(isInReach, TargetUtility.IsTargetInValidRange(
            target, target.Position + new Vector3(distance, 30, 0), range: 10, innerRange: 5));
    }

    [Fact]
    public void The_near_the_wounded_and_the_preferred_come_first()
    {
        var far = battle.Spawn(Units.Infantry(), BattleRole.Defender, 10, 40);
        var near = battle.Spawn(Units.Infantry(), BattleRole.Defender, 10, 15);
        var wounded = battle.Spawn(Units.Infantry(health: 10), BattleRole.Defender, 10, 41);
        var hero = battle.Spawn(Units.Hero(), BattleRole.Defender, 10, 42);
        var drone = battle.Spawn(Units.Drone(), BattleRole.Defender, 10, 11);
        battle.Spawn(Units.Infantry(), BattleRole.Attacker, 10, 11);

        // Seen from (10, 10), the four are 5, 30, 31 and 32 away. The drone is nearer, but the
        // type is Ground, and the attacker has the wrong role.
        Assert.Equal([near, far, wounded, hero], Search(distance: 1));
        // Only the wounded one stands out by health; the others weigh the same and keep the order
        // in which they were spawned.
        Assert.Equal([wounded, far, near, hero], Search(health: 1));
        Assert.Equal([hero, far, near, wounded], Search(preferred: 1));
        Assert.Equal([drone, near], Search(distance: 1, range: 10, type: TargetType.All));
        Assert.Same(near, Locator.FindTarget(Args(distance: 1)));
    }

    [Fact]
    public void Smoke_hides_from_a_burst_but_not_from_what_covers_the_ground()
    {
        var hidden = battle.Spawn(Units.Infantry(), BattleRole.Defender, 10, 10);
        var open = battle.Spawn(Units.Infantry(), BattleRole.Defender, 12, 10);
        battle.Spawn(Units.Infantry(), BattleRole.Defender, 15, 10);
        hidden.Buff(BuffType.SmokeScreen, 1, default);

        // Both the hidden and the open one stand 1 from the centre, so only the smoke can tell
        // them apart.
        Locator.FindTargetsInRadius(new(11, 0, 10), 2, BattleRole.All, found);
        Assert.Equal([open], found);

        // An arrow: the third one stands in its notch.
        Locator.FindTargetsInPolygon(
            [new(5, 0, 5), new(20, 0, 5), new(13, 0, 10), new(20, 0, 15), new(5, 0, 15)], BattleRole.Defender, found);
        // At z = 10 the arrow reaches from x = 5 to its notch at 13: 12 is inside, 15 is not.
        Assert.Equal([hidden, open], found);
    }

    static FindTargetArgs Args(
        float distance = 0, float health = 0, float preferred = 0, float range = 100, TargetType type = TargetType.Ground) =>
        new(new(10, 0, 10), Vector3.UnitZ, 360, range, 0, "Her", type, BattleRole.Defender, preferred, health, distance, 0);

    List<ITarget> Search(
        float distance = 0, float health = 0, float preferred = 0, float range = 100, TargetType type = TargetType.Ground)
    {
        Locator.FindTargets(Args(distance, health, preferred, range, type), found);
        return found;
    }
}
