/*
 * Checks the flight of missiles and the damage they do by direct hit, burst, critical hit and
 * fire. Play is off, so the shots come from Fire alone, which queues a player's missile and runs a
 * step to launch it. Tests then let time pass for the impact and read health or events. The class
 * table multiplies damage from "tank" to "infantry" by 1.5 and matters only when both tags are
 * given.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.AI;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;

public class MissileTests
{
    static readonly AIGuid Shooter = new(1000);

    readonly TestBattle battle = new(
        play: false, classes: new() { ["tank"] = new Dictionary<string, float> { ["infantry"] = 1.5f } });

    [Fact]
    public void A_missile_flies_straight_to_where_its_target_was()
    {
        Fire(new Ammo(10), battle.Spawn(Units.Infantry(), BattleRole.Defender, 10, 40), from: new Vector3(10, 0, 10));
        var missile = battle.Events.OfType<MissileSpawned>().Single().Missile;
        // A distance of 30 at speed 10 takes 3 seconds, so halfway through the missile is at 10 +
        // 15 = 25.
        Assert.Equal(3, missile.TotalTimeToImpact, 0.01f);

        battle.Run(1.5f);

        Assert.Equal(25, missile.Position.Z, 0.1f);
    }

    [Fact]
    public void A_burst_hurts_everybody_around_but_walls()
    {
        // The burst has radius 2 around (10, 10). The friend and the middle of both buildings lie
        // exactly 2 away and the distant platoon 4.
        var target = battle.Spawn(Units.Infantry(), BattleRole.Defender, 10, 10);
        var friend = battle.Spawn(Units.Infantry(), BattleRole.Attacker, 12, 10);
        var distant = battle.Spawn(Units.Infantry(), BattleRole.Defender, 14, 10);
        var wall = Build(TargetableCategory.Fortification);
        var house = Build(TargetableCategory.Building);

        Fire(new Ammo(10) { SplashRadius = 2 }, target);
        // The wall ignores the burst but not a direct hit, so it ends at 100 - 50, while the house
        // on the same ground keeps its 90.
        Fire(new Ammo(50), wall);
        battle.Run(1);

        Assert.Equal([90, 90, 100, 50, 90], new ITarget[] { target, friend, distant, wall, house }.Select(hit => hit.Health));
    }

    [Theory]
    [InlineData(1, 40, 60, DamageType.CriticalDamage)]
    [InlineData(-1, 10, 12, DamageType.SimpleDamage)]
    public void A_critical_hit_has_a_damage_of_its_own_and_classes_count_for_both(
        float criticalChance, float criticalDamage, float atMost, DamageType type)
    {
        // Twenty critical hits of 60 take 1200, so with 2000 health the target survives to report
        // them all.
        var target = battle.Spawn(Units.Infantry(health: 2000, maxHealth: 2000, tags: ["infantry"]), BattleRole.Defender, 10, 10);

        for (var i = 0; i < 20; i++)
            Fire(new Ammo(5) { DamageSpread = 0.2f, BonusDamage = 2 }, target, criticalDamage, criticalChance, ["tank"]);
        battle.Run(1);

        var hits = battle.Events.OfType<PlatoonDamagedEvent>().ToList();
        Assert.Equal(20, hits.Count);
        Assert.All(hits, hit => Assert.Equal((type, true), (hit.DamageType, hit.BoostedDamage)));
        // A critical hit is 40 * 1.5 = 60, without spread or bonus. A simple one spreads 5 by a
        // fifth to 4 to 6, adds the bonus of 2, and is multiplied by 1.5, giving 9 to 12.
        Assert.All(hits, hit => Assert.InRange(hit.Damage, type == DamageType.CriticalDamage ? 60 : 9, atMost));
        Assert.Equal(type == DamageType.CriticalDamage ? 1 : 20, hits.Select(hit => hit.Damage).Distinct().Count());
    }

    [Fact]
    public void A_burning_patch_burns_friend_and_foe_every_second_until_it_is_out()
    {
        var target = battle.Spawn(Units.Infantry(), BattleRole.Defender, 10, 10);
        var friend = battle.Spawn(Units.Infantry(), BattleRole.Attacker, 12, 10);

        // The missile itself does no damage. In 3.5 seconds the fire burns three times, so each
        // platoon loses 21 and the two together report six hits.
        Fire(new Ammo(0) { SplashRadius = 2, FireDamagePerSecond = 7, FireLifeTime = 3.5f }, target);
        battle.Run(10);

        Assert.Equal((79, 79), (target.Health, friend.Health));
        Assert.Equal(6, battle.Events.OfType<PlatoonDamagedEvent>().Count(hit => hit.DamageCause == DamageCause.Fire));
        var patch = Assert.Single(battle.Events.OfType<GroundAffected>());
        Assert.Equal((BuffType.OnFire, target.Position, 2, 3.5f), (patch.Effect, patch.Center, patch.Radius, patch.Seconds));
    }

    ITarget Build(string category)
    {
        var id = battle.Battle.Battlefield.NextId();
        battle.Battle.QueueCommand(new SpawnBuilding(id, 9, 11, 2, 2)
        {
            TargetCategory = category,
            Health = 100,
            Role = BattleRole.Defender,
        });
        battle.Run(0);
        return battle.Battle.BattleSim.TargetLocator.FindTargetById(id)!;
    }

    void Fire(
        Ammo ammo,
        ITarget target,
        float criticalDamage = 0,
        float criticalChance = -1,
        string[]? tags = null,
        Vector3? from = null)
    {
        // By default the shot starts one unit short of the target and lands after a tenth of a
        // second. The default critical chance of -1 rules out critical hits.
        var muzzle = from ?? target.Position - Vector3.UnitZ;
        battle.Battle.QueueCommand(new SpawnMissilePlayer(
            10, ammo, muzzle, Vector3.UnitZ, target, Shooter, tags ?? [], criticalDamage, criticalChance));
        battle.Run(0);
    }
}
