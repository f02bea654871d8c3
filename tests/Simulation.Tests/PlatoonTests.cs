/*
 * Checks what hits, buffs and spawning do to a single platoon. xUnit creates the class anew for
 * each case, so each has its own battle, which stands still until BattleSim.Play is called. Most
 * tests spawn a platoon, act on it directly through Buff or Hit and read its state at once. Those
 * about events or effects that need time let the battle run first.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.AI;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;

public class PlatoonTests
{
    /// <summary>
    /// The source named in hits and buffs. No test spawns a platoon for it, so the id alone has to
    /// be enough.
    /// </summary>
    static readonly AIGuid Shooter = new(77);

    readonly TestBattle battle = new(play: false);

    /// <summary>
    /// Infantry starts with 100 health. Half protection splits a hit of 100 into 50 taken and 50
    /// absorbed. Health ends at 0 however large the hit, and a protection of 1.5 absorbs 100, not
    /// 150.
    /// </summary>
    [Theory]
    [InlineData(0, 30, 70, 0)]
    [InlineData(0.5f, 100, 50, 50)]
    [InlineData(0, 500, 0, 0)]
    // Protections add up beyond the whole; what is more than whole heals nobody.
    [InlineData(1.5f, 100, 100, 100)]
    public void Protection_keeps_off_its_share_of_a_hit(float protection, float hit, float healthLeft, float absorbed)
    {
        var platoon = battle.Spawn(Units.Infantry(), BattleRole.Defender, 10, 10);
        platoon.Buff(BuffType.ProtectionPercent, protection, Shooter);

        Hit(platoon, hit);

        Assert.Equal(healthLeft, platoon.Health);
        Assert.Equal(absorbed, platoon.AbsorbedDamage);
    }

    [Fact]
    public void A_lethal_hit_ends_a_platoon_once()
    {
        var platoon = battle.Spawn(Units.Infantry(), BattleRole.Defender, 10, 10);
        var member = platoon.Members.Single();

        Hit(platoon, 150);
        Hit(platoon, 150);
        battle.Battle.BattleSim.Play();
        battle.Run(1);

        // The order counts as well: damage, credit to the shooter, the member's end, the platoon's
        // end. Each hit is 150, but only the 100 health that was there is reported, and the second
        // hit adds no event. Skip(1) passes over the spawning.
        Assert.Equal(
            [
                new PlatoonDamagedEvent(
                    platoon.Id, 100, DamageCause.Bullet, DamageCategory.Missile, DamageType.SimpleDamage, false),
                new DamageDealt(Shooter, 100),
                new PlatoonMemberDestroyed(member.Id, platoon.Id, Vector3.Zero, DamageCause.Bullet),
                new PlatoonDestroyed(platoon.Id, BattleRole.Defender),
            ],
            battle.Events.Skip(1));
        Assert.False(platoon.Targetable);
        Assert.Equal(Shooter, platoon.Killer);
    }

    [Fact]
    public void An_invincible_platoon_keeps_its_last_point_of_health()
    {
        var platoon = battle.Spawn(Units.Infantry(), BattleRole.Defender, 10, 10);
        platoon.Buff(BuffType.Invincible, 1, Shooter);

        Hit(platoon, 500);

        Assert.Equal(1, platoon.Health);
    }

    [Fact]
    public void Healing_stops_at_full_health()
    {
        var platoon = battle.Spawn(Units.Infantry(health: 90), BattleRole.Defender, 10, 10);

        platoon.Buff(BuffType.Heal, 0.25f, Shooter);
        platoon.Buff(BuffType.HealFlat, 5, Shooter);
        battle.Run(0);

        // Only 10 points are missing. A quarter of the health would be more than that and 5 more
        // are offered, yet a single event with exactly 10 may appear.
        Assert.Equal(new PlatoonHealedEvent(platoon.Id, 10), Assert.Single(battle.Events.OfType<PlatoonHealedEvent>()));
    }

    /// <summary>
    /// Health of 0 in the data must not count as death on arrival, although health brought to 0 by
    /// a hit does.
    /// </summary>
    [Fact]
    public void A_hero_without_health_still_takes_the_field() =>
        Assert.False(battle.Spawn(Units.Hero(health: 0), BattleRole.Attacker, 10, 10).IsDead);

    [Fact]
    public void Cold_and_orders_to_fire_slower_add_up()
    {
        battle.Battle.BattleSim.Play();
        var platoon = battle.Spawn(Units.Infantry(), BattleRole.Defender, 10, 10);

        platoon.Buff(BuffType.FireRateModifier, 0.5f, Shooter);
        platoon.Buff(BuffType.Freezing, 0.2f, Shooter);
        battle.Run(TestBattle.Step);

        // The two effects multiply: 0.5 × (1 − 0.2) = 0.4. Turning is slowed by the cold alone,
        // which leaves 0.8.
        Assert.Equal(0.4f, platoon.Weapon.FireRateBuff, 0.0001f);
        Assert.Equal(0.8f, platoon.Weapon.TurnSpeedModifier);
    }

    [Fact]
    public void The_end_of_a_stun_does_not_thaw_a_platoon()
    {
        var platoon = battle.Spawn(Units.Tank(), BattleRole.Attacker, 10, 10);
        platoon.Buff(BuffType.Freezing, 1, Shooter);
        platoon.Buff(BuffType.Stun, 1, Shooter);

        // Stun and full freezing each hold the platoon on their own, so lifting one must leave the
        // other in force; a single shared flag would be cleared here.
        platoon.Buff(BuffType.Stun, 0, Shooter);
        Assert.True(platoon.Stunned);
        platoon.Buff(BuffType.Freezing, 0, Shooter);
        Assert.False(platoon.Stunned);
    }

    [Fact]
    public void Whoever_is_called_into_a_wall_stands_beside_it()
    {
        var id = battle.Battle.Battlefield.NextId();
        // Queued before the platoon is spawned, so that the wall already stands when a place is
        // sought. It covers the cells 10 to 12 both ways, which makes (9, 11) the free cell next
        // to the wanted (10, 11).
        battle.Battle.QueueCommand(new SpawnBuilding(id, 10, 10, 3, 3) { Health = 1, Role = BattleRole.Defender });

        var platoon = battle.Spawn(Units.Tank(), BattleRole.Attacker, 10, 11);

        Assert.Equal(new Vector3(9, 0, 11), platoon.Position);
        // The members have to be moved along with the platoon, not left inside the wall.
        Assert.Equal(platoon.Position, platoon.Members.Single().Position);
    }

    [Fact]
    public void What_a_battle_does_to_the_ammunition_is_forgotten_after_it()
    {
        var data = Units.Tank();

        var platoon = battle.Spawn(data, BattleRole.Attacker, 10, 10);
        platoon.Buff(BuffType.DamageModifier, 3, Shooter);

        // The buff triples the damage from 10 to 30 in the battle's own copy; the data handed to
        // Spawn must keep its 10, or the next battle would start with 30.
        Assert.Equal(10, data.Ammo.Damage);
        var spawned = battle.Events.OfType<PlatoonSpawned>().Single().PlatoonData;
        // The event was sent before the buff and still shows 30, as its data shares the ammunition
        // with the weapon.
        Assert.Equal((30, platoon.Weapon.Ammo), (spawned.Ammo.Damage, spawned.Ammo));
    }

    [Fact]
    public void Without_room_to_stand_a_platoon_is_lost()
    {
        var platoon = battle.Spawn(Units.Infantry(), BattleRole.Attacker, 60, 10);
        // A platoon that found no place can still be hit before the battle moves on; this must not
        // throw or keep it from being reported as destroyed.
        Hit(platoon, 10);
        battle.Battle.BattleSim.Play();
        battle.Run(TestBattle.Step);

        Assert.Contains(new PlatoonDestroyed(platoon.Id, BattleRole.Attacker), battle.Events);
    }

    static void Hit(PlatoonEntity platoon, float amount) => platoon.Damage(new Damage(
        amount, Shooter, Vector3.UnitZ, DamageCause.Bullet, DamageCategory.Missile, DamageType.SimpleDamage, false, 1));
}
