/*
 * Plays small fights in a TestBattle to check whom a platoon attacks, how it gets there and what
 * buffs change. A test spawns platoons, applies buffs or orders, lets time pass with Run or
 * RunUntil, then reads health, the weapon's target or the recorded events. The battle field is not
 * shared between tests, because xUnit creates a new instance of the class for every test case.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;

public class AttackTests
{
    const float Range = 8;

    readonly TestBattle battle = new();

    [Theory]
    [InlineData("infantry")]
    [InlineData("tank")]
    [InlineData("jeep")]
    [InlineData("drone")]
    public void A_platoon_goes_to_its_enemy_stops_in_range_and_shoots_it_down(string kind)
    {
        var platoon = battle.Spawn(Units.Of(kind), BattleRole.Attacker, 10, 10);
        var enemy = battle.Spawn(Units.Infantry(damage: 0), BattleRole.Defender, 10, 40);
        // Stunned and without damage, the enemy stays a passive target, so the platoon has to
        // cover the 30 between them itself.
        enemy.Buff(BuffType.Stun, 1, enemy.Id);

        battle.RunUntil(() => enemy.IsDead);
        // One more step after the death lets the platoon report OnTargetLost, the last event
        // expected below.
        battle.Run(TestBattle.Step);

        Assert.InRange(Vector3.Distance(platoon.Position, enemy.Position), 1, Range + enemy.Radius + 0.5f);
        Assert.Equal(
            [
                PlatoonMemberEventType.OnTargetAcquired,
                PlatoonMemberEventType.OnMoveBegun,
                PlatoonMemberEventType.OnMoveEnded,
                .. Enumerable.Repeat(PlatoonMemberEventType.OnWeaponFired, 10),
                PlatoonMemberEventType.OnTargetLost,
            ],
            Told(platoon));
    }

    [Fact]
    public void A_new_order_during_a_search_leads_to_the_new_target()
    {
        // Both targets are about 36 away (20 across, 30 ahead), so distance favours neither. Both
        // orders come before any step runs, and the later one must win.
        var platoon = battle.Spawn(Units.Infantry(), BattleRole.Attacker, 25, 10);
        var left = battle.Spawn(Units.Infantry(damage: 0), BattleRole.Defender, 5, 40);
        var right = battle.Spawn(Units.Infantry(damage: 0), BattleRole.Defender, 45, 40);

        platoon.AttackTo(left.Id);
        platoon.AttackTo(right.Id);
        battle.RunUntil(() => right.Health < 100);

        Assert.Equal(100, left.Health);
    }

    [Fact]
    public void A_target_that_takes_a_few_steps_out_of_reach_is_followed()
    {
        battle.Spawn(Units.Infantry(), BattleRole.Attacker, 10, 10);
        // The enemy starts 9 from its attacker, and its order sends it towards the bait, 12 away
        // and beyond Range, so it walks off while under attack.
        var enemy = battle.Spawn(Units.Infantry(damage: 0), BattleRole.Defender, 10, 19);
        var bait = battle.Spawn(Units.Infantry(), BattleRole.Attacker, 22, 19);
        bait.Buff(BuffType.Stun, 1, bait.Id);

        enemy.AttackTo(bait.Id);

        battle.RunUntil(() => enemy.IsDead);
    }

    [Fact]
    public void A_gun_that_cannot_move_shoots_at_who_is_near_whomever_it_would_prefer()
    {
        battle.Spawn(Units.Emplacement(), BattleRole.Defender, 25, 45);
        // The weaker platoon is 40 from the gun and stunned, so it never comes closer; the healthy
        // one is only 5 away and must be hit within the limit.
        battle.Spawn(Units.Infantry(health: 50), BattleRole.Attacker, 25, 5).Buff(BuffType.Stun, 1, default);
        var near = battle.Spawn(Units.Infantry(), BattleRole.Attacker, 25, 40);

        battle.RunUntil(() => near.Health < 100, atMost: 3);
    }

    [Fact]
    public void A_gun_that_was_turned_on_somebody_out_of_its_reach_forgets_him_when_he_falls()
    {
        var gun = battle.Spawn(Units.Emplacement(), BattleRole.Defender, 25, 45);
        var wounded = battle.Spawn(Units.Infantry(health: 50), BattleRole.Attacker, 25, 5);
        wounded.Buff(BuffType.Stun, 1, wounded.Id);
        var coming = battle.Spawn(Units.Infantry(), BattleRole.Attacker, 25, 25);
        gun.AttackTo(wounded.Id);
        battle.Run(1);

        // The gun cannot reach this target, 40 away, so the buff has to bring him down. Only a gun
        // that then drops its order can hurt the platoon walking up.
        wounded.Buff(BuffType.Damage, 1, wounded.Id);

        battle.RunUntil(() => coming.Health < 100);
    }

    [Fact]
    public void Smoke_hides_a_target_from_those_who_fight_it()
    {
        var platoon = battle.Spawn(Units.Infantry(damage: 1), BattleRole.Attacker, 10, 10);
        var enemy = battle.Spawn(Units.Infantry(damage: 0), BattleRole.Defender, 10, 15);
        // Waiting for the first hit makes sure the platoon is already fighting when the smoke
        // comes. Its damage of 1 keeps the enemy alive for the later checks.
        battle.RunUntil(() => enemy.Health < 100);

        enemy.Buff(BuffType.SmokeScreen, 1, enemy.Id);
        battle.Run(1);
        Assert.Null(platoon.Weapon.Target);
        enemy.Buff(BuffType.SmokeScreen, 0, enemy.Id);
        battle.Run(1);
        Assert.Equal(enemy, platoon.Weapon.Target);
    }

    [Theory]
    [InlineData("infantry")]
    [InlineData("tank")]
    public void The_shots_of_a_blinded_platoon_go_astray(string kind)
    {
        var platoon = battle.Spawn(Units.Of(kind), BattleRole.Attacker, 10, 10);
        var enemy = battle.Spawn(Units.Infantry(damage: 0), BattleRole.Defender, 10, 15);

        platoon.Buff(BuffType.SmokeBlinding, 1, enemy.Id);
        battle.Run(5);
        // Missiles must have flown, or the untouched health would only show that nobody fired.
        Assert.NotEmpty(battle.Events.OfType<MissileSpawned>());
        Assert.Equal(100, enemy.Health);
        platoon.Buff(BuffType.SmokeBlinding, 0, enemy.Id);
        battle.RunUntil(() => enemy.Health < 100);
    }

    [Fact]
    public void A_stunned_platoon_does_nothing()
    {
        var platoon = battle.Spawn(Units.Infantry(), BattleRole.Attacker, 10, 10);
        var enemy = battle.Spawn(Units.Infantry(damage: 0), BattleRole.Defender, 10, 15);

        // The buff applied is Freezing, not Stun; a value of 1 sets it and 0 lifts it. The second
        // five seconds show that the platoon could have hit at this distance all along.
        platoon.Buff(BuffType.Freezing, 1, enemy.Id);
        battle.Run(5);
        Assert.Equal(100, enemy.Health);
        platoon.Buff(BuffType.Freezing, 0, enemy.Id);
        battle.Run(5);
        Assert.True(enemy.Health < 100);
    }

    /// <summary>
    /// Single throws unless the platoon has exactly one member, so this suits only one-man platoons
    /// and single vehicles.
    /// </summary>
    IEnumerable<PlatoonMemberEventType> Told(PlatoonEntity platoon) => battle.Events
        .OfType<PlatoonMemberEvent>()
        .Where(told => told.OwnerId == platoon.Members.Single().Id)
        .Select(told => told.EventType);
}
